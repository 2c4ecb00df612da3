using System.Reflection;
using System.Runtime.Serialization;

namespace Velmora.BasicLib.Utils;

/// <summary>Writes an object and all that it holds in the format [MS-NRBF], as <see cref="SaveReader"/> reads it. Runs inside a frame, so it has to be quick.</summary>
internal sealed class SaveWriter
{
    /// <summary>Stands for the types whose values are records of their own; the others are numbers.</summary>
    private const byte ANY = 0;

    private readonly HashSet<Type> _savedTypes = SavedTypesAttribute.All;
    private readonly Dictionary<Assembly, int> _libraries = [];
    private readonly Dictionary<Type, Layout> _layouts = [];
    private readonly Dictionary<object, int> _objects = new(ReferenceEqualityComparer.Instance);
    private readonly MemoryStream _stream = new();
    private readonly BinaryWriter _output;
    private int _lastId;

    private SaveWriter() => _output = new BinaryWriter(_stream);

    private enum Record : byte
    {
        Header = 0,
        ObjectLaidOutBefore = 1,
        Object = 5,
        Text = 6,
        Reference = 9,
        Null = 10,
        End = 11,
        Library = 12,
    }

    /// <summary>A value, and the format's code for its type.</summary>
    private readonly record struct Member(string Name, byte Code, object? Value);

    /// <summary>The fields of a class or enumeration, and the first object that had them.</summary>
    private readonly record struct Layout(int Id, FieldInfo[] Fields);

    public static byte[] Write(object root)
    {
        SaveWriter writer = new();
        writer.WriteHeader();
        writer.WriteObject(root);
        writer.Write(Record.End);
        return writer._stream.ToArray();
    }

    private static byte CodeOf(Type type) => Type.GetTypeCode(type) switch
    {
        _ when type.IsEnum => ANY,
        TypeCode.Boolean => 1,
        TypeCode.Byte => 2,
        TypeCode.Double => 6,
        TypeCode.Int16 => 7,
        TypeCode.Int32 => 8,
        TypeCode.Int64 => 9,
        TypeCode.Single => 11,
        _ => ANY,
    };

    /// <summary>Readers want to know all libraries before the first object.</summary>
    private void WriteHeader()
    {
        foreach (Assembly library in _savedTypes.Select(static type => type.Assembly).Distinct())
        {
            _libraries.Add(library, ++_lastId);
        }
        Write(Record.Header, _lastId + 1, -1, 1, 0); // The root's id, no headers, version 1.0.
        foreach ((Assembly library, int id) in _libraries)
        {
            Write(Record.Library, id);
            _output.Write(library.FullName!);
        }
    }

    private void WriteObject(object value)
    {
        int id = ++_lastId;
        if (!value.GetType().IsValueType && !_objects.TryAdd(value, id))
        {
            Write(Record.Reference, _objects[value]);
        }
        else if (value is ISerializable storage)
        {
            WriteStorage(id, storage);
        }
        else
        {
            WriteFields(id, value);
        }
    }

    private void WriteStorage(int id, ISerializable storage)
    {
        List<Member> members = [];
        foreach (SerializationEntry entry in SavedObject.Values(storage))
        {
            members.Add(new Member(entry.Name, CodeOf(entry.ObjectType), entry.Value));
        }
        WriteLayout(id, storage.GetType(), members);
        foreach (Member member in members)
        {
            WriteValue(member.Value, member.Code);
        }
    }

    private void WriteFields(int id, object value)
    {
        if (_layouts.TryGetValue(value.GetType(), out Layout layout))
        {
            Write(Record.ObjectLaidOutBefore, id, layout.Id);
        }
        else
        {
            layout = new Layout(id, SavedObject.Fields(value.GetType()));
            _layouts.Add(value.GetType(), layout);
            WriteLayout(id, value.GetType(), [.. layout.Fields.Select(static field => new Member(field.Name, CodeOf(field.FieldType), null))]);
        }
        foreach (FieldInfo field in layout.Fields)
        {
            WriteValue(field.GetValue(value), CodeOf(field.FieldType));
        }
    }

    private void WriteLayout(int id, Type type, List<Member> members)
    {
        if (!_savedTypes.Contains(type))
        {
            throw new SerializationException($"'{type}' is none of the types that save files may hold.");
        }
        Write(Record.Object, id);
        _output.Write(type.FullName!);
        _output.Write(members.Count);
        foreach (Member member in members)
        {
            _output.Write(member.Name);
        }
        foreach (Member member in members)
        {
            const byte number = 0, any = 2;
            _output.Write(member.Code == ANY ? any : number);
        }
        foreach (Member member in members)
        {
            if (member.Code != ANY)
            {
                _output.Write(member.Code);
            }
        }
        _output.Write(_libraries[type.Assembly]);
    }

    private void WriteValue(object? value, byte code)
    {
        switch (value)
        {
            case null:
                Write(Record.Null);
                break;
            case string text:
                Write(Record.Text, ++_lastId);
                _output.Write(text);
                break;
            case var _ when code == ANY:
                WriteObject(value);
                break;
            case bool number:
                _output.Write(number);
                break;
            case byte number:
                _output.Write(number);
                break;
            case short number:
                _output.Write(number);
                break;
            case int number:
                _output.Write(number);
                break;
            case long number:
                _output.Write(number);
                break;
            case float number:
                _output.Write(number);
                break;
            case double number:
                _output.Write(number);
                break;
        }
    }

    private void Write(Record record, params ReadOnlySpan<int> numbers)
    {
        _output.Write((byte)record);
        foreach (int number in numbers)
        {
            _output.Write(number);
        }
    }
}
