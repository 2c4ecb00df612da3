using System.Reflection;

namespace Velmora.Engine;

/// <summary>A property or field of a component that a template may set.</summary>
internal sealed class Member
{
    private readonly PropertyInfo? _property;
    private readonly FieldInfo? _field;

    private Member(PropertyInfo? property, FieldInfo? field) => (_property, _field) = (property, field);

    /// <summary>Raised when content gives a member a value. Whoever checks the content learns from it what the values name.</summary>
    internal static event Action<MemberInfo, ElementAttribute>? Given;

    public string Name => _property?.Name ?? _field!.Name;

    public Type Type => _property?.PropertyType ?? _field!.FieldType;

    public bool IsPublic => _property is not null || _field!.IsPublic;

    public object? Get(object owner) => _property is not null ? _property.GetValue(owner) : _field!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (_property is not null)
        {
            _property.SetValue(owner, value, BindingFlags.DoNotWrapExceptions, null, null, null);
        }
        else
        {
            _field!.SetValue(owner, value);
        }
    }

    /// <summary>The member to which an attribute gives a value.</summary>
    public static Member? Find(Type type, ElementAttribute attribute)
    {
        Member? member = Find(type, attribute.Name);
        if (member is not null)
        {
            Given?.Invoke((MemberInfo?)member._property ?? member._field!, attribute);
        }
        return member;
    }

    /// <summary>The member with this name, however its letters are written and with or without a leading "m_".</summary>
    public static Member? Find(Type type, string name) => All(type).FirstOrDefault(member => member.Is(name));

    /// <summary>All that templates may set: public properties first, then fields, private ones as well.</summary>
    public static IEnumerable<Member> All(Type type)
    {
        foreach (PropertyInfo property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
        {
            if (property.SetMethod?.IsPublic == true && property.GetIndexParameters().Length == 0)
            {
                yield return new Member(property, null);
            }
        }
        for (Type? at = type; at is not null && at != typeof(Component); at = at.BaseType)
        {
            foreach (FieldInfo field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                // What begins with "_" is the engine's own and has a property where it may be set.
                if (!field.IsInitOnly && field.Name[0] is not ('_' or '<'))
                {
                    yield return new Member(null, field);
                }
            }
        }
    }

    /// <summary>Whether templates mean this member by the name.</summary>
    public bool Is(string name) =>
        Name.Equals(name, StringComparison.OrdinalIgnoreCase)
        || (Name.StartsWith("m_", StringComparison.Ordinal) && Name.AsSpan(2).Equals(name, StringComparison.OrdinalIgnoreCase));
}
