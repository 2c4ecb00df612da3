using System.Reflection;
using System.Runtime.Serialization;

namespace Velmora.BasicLib.Utils;

/// <summary>Writes an object and all that it holds in the format [MS-NRBF], as <see cref="SaveReader"/> reads it.</summary>
internal sealed class SaveWriter
{
    /// <summary>The types whose values stand in the stream without a record of their own, and the format's codes for them.</summary>
    private static readonly Dictionary<Type, byte> s_plainTypes = new()
    {
        [typeof(bool)] = 1,
        [typeof(byte)] = 2,
        [typeof(double)] = 6,
        [typeof(short)] = 7,
        [typeof(int)] = 8,
        [typeof(long)] = 9,
        [typeof(float)] = 11,
    };

    private readonly HashSet<Type> _savedTypes = SavedTypesAttribute.All;
    private readonly Dictionary<object, int> _objects = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<Type, int> _layouts = [];
    private readonly Dictionary<Assembly, int> _libraries = [];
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
        Plain = 8,
        Reference = 9,
        Null = 10,
        End = 11,
        Library = 12,
    }

    private readonly record struct Member(string Name, Type Type, object? Value);

    public static byte[] Write(object root)
    {
        SaveWriter writer = new();
        writer.WriteHeader();
        writer.WriteObject(root);
        writer.Write(Record.End);
        return writer._stream.ToArray();
    }

    private static Member[] MembersOf(object value)
    {
        if (value is not ISerializable storage)
        {
            return Array.ConvertAll(SavedObject.Fields(value.GetType()), field => new Member(field.Name, field.FieldType, field.GetValue(value)));
        }
        List<Member> members = [];
        foreach (SerializationEntry entry in SavedObject.Values(storage))
        {
            members.Add(new Member(entry.Name, entry.ObjectType, entry.Value));
        }
        return [.. members];
    }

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
        if (_objects.TryGetValue(value, out int known))
        {
            Write(Record.Reference, known);
            return;
        }
        int id = ++_lastId;
        _objects.Add(value, id);
        Type type = value.GetType();
        Member[] members = MembersOf(value);
        if (_layouts.TryGetValue(type, out int sameLayout))
        {
            Write(Record.ObjectLaidOutBefore, id, sameLayout);
        }
        else
        {
            WriteLayout(id, type, members);
        }
        foreach (Member member in members)
        {
            WriteValue(member);
        }
    }

    private void WriteLayout(int id, Type type, Member[] members)
    {
        if (!_savedTypes.Contains(type))
        {
            throw new SerializationException($"'{type}' is none of the types that save files may hold.");
        }
        Write(Record.Object, id);
        _output.Write(type.FullName!);
        _output.Write(members.Length);
        foreach (Member member in members)
        {
            _output.Write(member.Name);
        }
        foreach (Member member in members)
        {
            const byte plain = 0, any = 2;
            _output.Write(s_plainTypes.ContainsKey(member.Type) ? plain : any);
        }
        foreach (Member member in members)
        {
            if (s_plainTypes.TryGetValue(member.Type, out byte code))
            {
                _output.Write(code);
            }
        }
        _output.Write(_libraries[type.Assembly]);
        // What writes itself may have other values next time.
        if (!type.IsAssignableTo(typeof(ISerializable)))
        {
            _layouts.Add(type, id);
        }
    }

    private void WriteValue(Member member)
    {
        if (member.Value is null)
        {
            Write(Record.Null);
        }
        else if (member.Value is string text)
        {
            Write(Record.Text, ++_lastId);
            _output.Write(text);
        }
        else if (s_plainTypes.TryGetValue(member.Value.GetType(), out byte code))
        {
            if (member.Type != member.Value.GetType())
            {
                Write(Record.Plain);
                _output.Write(code);
            }
            WritePlain(member.Value);
        }
        else
        {
            WriteObject(member.Value);
        }
    }

    private void WritePlain(object value)
    {
        switch (value)
        {
            case bool number: _output.Write(number); break;
            case byte number: _output.Write(number); break;
            case short number: _output.Write(number); break;
            case int number: _output.Write(number); break;
            case long number: _output.Write(number); break;
            case float number: _output.Write(number); break;
            case double number: _output.Write(number); break;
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
