using System.Formats.Nrbf;
using System.Reflection;
using System.Reflection.Metadata;
using System.Runtime.CompilerServices;
using System.Runtime.Serialization;

namespace Velmora.BasicLib.Utils;

/// <summary>Makes objects from a stream in the format [MS-NRBF], but only of the types that save files may hold.</summary>
internal sealed class SaveReader
{
    /// <summary>No storage is nested as deeply; a damaged file could otherwise nest without end.</summary>
    private const int DEEPEST = 16;

    private readonly HashSet<Type> _savedTypes = SavedTypesAttribute.All;
    private readonly Dictionary<TypeName, Type> _types = [];
    private readonly Dictionary<SerializationRecordId, object> _objects = [];
    private int _depth;

    private SaveReader()
    {
    }

    public static object Read(Stream stream) => new SaveReader().ObjectOf(NrbfDecoder.DecodeClassRecord(stream));

    private object ObjectOf(ClassRecord record)
    {
        if (_objects.TryGetValue(record.Id, out object? known))
        {
            return known;
        }
        if (++_depth > DEEPEST)
        {
            throw new SerializationException("The objects are nested too deeply.");
        }
        Type type = TypeOf(record);
        object made = type.IsAssignableTo(typeof(ISerializable)) ? MakeStorage(type, record) : MakePlain(type, record);
        _depth--;
        _objects.Add(record.Id, made);
        return made;
    }

    private Type TypeOf(ClassRecord record)
    {
        if (!_types.TryGetValue(record.TypeName, out Type? type))
        {
            // By full name only: assemblies and their versions may change.
            type = _savedTypes.FirstOrDefault(record.TypeNameMatches)
                ?? throw new SerializationException($"'{record.TypeName.FullName}' is none of the types that save files may hold.");
            _types.Add(record.TypeName, type);
        }
        return type;
    }

    private object MakeStorage(Type type, ClassRecord record)
    {
        SerializationInfo bag = SavedObject.Bag(type);
        foreach (string name in record.MemberNames)
        {
            bag.AddValue(name, ValueOf(record, name));
        }
        ConstructorInfo constructor = type.GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [typeof(SerializationInfo), typeof(StreamingContext)])
            ?? throw new SerializationException($"{type} has no constructor that reads it.");
        return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, [bag, default(StreamingContext)], null);
    }

    /// <summary>Fields that the file does not know keep their default values.</summary>
    private object MakePlain(Type type, ClassRecord record)
    {
        object made = RuntimeHelpers.GetUninitializedObject(type);
        foreach (FieldInfo field in SavedObject.Fields(type))
        {
            if (record.HasMember(field.Name))
            {
                field.SetValue(made, ValueOf(record, field.Name));
            }
        }
        return made;
    }

    private object? ValueOf(ClassRecord record, string member) => record.GetRawValue(member) switch
    {
        ClassRecord inner => ObjectOf(inner),
        SerializationRecord other => throw new SerializationException($"'{other.TypeName.FullName}' is none of the types that save files may hold."),
        var value => value,
    };
}
