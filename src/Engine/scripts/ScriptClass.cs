using System.Reflection;
using System.Runtime.CompilerServices;

namespace Velmora.Engine;

/// <summary>
/// A class as scripts see it: its members by name, either those of its objects or its static ones. Of the game's own
/// classes everything is open; of the runtime's only numbers, texts, times and collections; of the engine only what is
/// public, since the rest can start programs and load native code. What a game class inherits from a closed one stays closed.
/// </summary>
internal sealed class ScriptClass
{
    private static readonly Dictionary<(Type, bool), ScriptClass> s_known = [];

    private static readonly Assembly s_engine = typeof(ScriptClass).Assembly;

    private static readonly HashSet<string> s_openNamespaces =
    [
        "System.Collections", "System.Collections.Generic", "System.Collections.Concurrent", "System.Collections.ObjectModel",
        "System.Numerics", "System.Text", "Google.Protobuf.Collections",
    ];

    private static readonly HashSet<Type> s_openTypes =
    [
        typeof(object), typeof(string), typeof(decimal), typeof(DateTime), typeof(DateTimeOffset), typeof(TimeSpan),
        typeof(Guid), typeof(Math), typeof(MathF), typeof(Convert), typeof(Random), typeof(Array),
    ];

    private readonly Type _type;
    private readonly BindingFlags _flags;
    private readonly Dictionary<string, ScriptMethods?> _methods = [];
    private readonly Dictionary<string, MemberInfo> _values = [];

    private ScriptClass(Type type, bool isStatic)
    {
        // An object of a closed class of the engine still has what it inherits from an open one.
        if (!IsOpen(type) && (isStatic || type.Assembly != s_engine))
        {
            throw new MemberAccessException($"{type.FullName} is closed to scripts");
        }
        _type = type;
        _flags = BindingFlags.DeclaredOnly | BindingFlags.Public | (isStatic ? BindingFlags.Static : BindingFlags.Instance);
    }

    /// <summary>What a script can reach through a value: the static members of a class, or the members of an object.</summary>
    public static ScriptClass Of(object value)
    {
        (Type Type, bool) key = value is Type type ? (type, true) : (value.GetType(), false);
        if (!s_known.TryGetValue(key, out ScriptClass? known))
        {
            s_known[key] = known = new ScriptClass(key.Type, key.Item2);
        }
        return known;
    }

    /// <summary>The class that scripts call by this full name; of generic ones the name without its number is enough.</summary>
    public static Type? Find(string name)
    {
        string[] names = name.Contains('`') ? [name] : [name, $"{name}`1", $"{name}`2", $"{name}`3"];
        return AppDomain.CurrentDomain.GetAssemblies().SelectMany(assembly => names.Select(candidate => assembly.GetType(candidate))).FirstOrDefault(static type => type is not null && IsOpen(type));
    }

    public static bool IsNamespace(string name)
    {
        IEnumerable<string> all = AppDomain.CurrentDomain.GetAssemblies().Where(static assembly => !assembly.IsDynamic && (assembly == s_engine || IsGame(assembly))).SelectMany(static assembly => new AssemblyClasses(assembly).Namespaces);
        return all.Concat(s_openNamespaces).Any(candidate => $"{candidate}.".StartsWith($"{name}.", StringComparison.Ordinal));
    }

    /// <summary>The methods of this name, or null when there are none.</summary>
    public ScriptMethods? FindMethods(string name)
    {
        if (!_methods.TryGetValue(name, out ScriptMethods? known))
        {
            MethodInfo[] methods = [.. Members(name).OfType<MethodInfo>().DistinctBy(static method => method.GetBaseDefinition())];
            _methods[name] = known = methods.Length == 0 ? null : new ScriptMethods(_type, name, methods);
        }
        return known;
    }

    public object? Get(object? target, string name) => FindValue(name) switch
    {
        FieldInfo field => field.GetValue(target),
        PropertyInfo { CanRead: true } property => property.GetValue(target, BindingFlags.DoNotWrapExceptions, null, null, null),
        Type nested => nested,
        _ => throw new MemberAccessException($"{_type.Name}.{name} cannot be read"),
    };

    public void Set(object? target, string name, object? value)
    {
        switch (FindValue(name))
        {
            case FieldInfo { IsLiteral: false } field:
                field.SetValue(target, ScriptValue.To(value, field.FieldType));
                break;
            case PropertyInfo { CanWrite: true } property:
                property.SetValue(target, ScriptValue.To(value, property.PropertyType), BindingFlags.DoNotWrapExceptions, null, null, null);
                break;
            default:
                throw new MemberAccessException($"{_type.Name}.{name} cannot be set");
        }
    }

    public object Construct(ReadOnlySpan<object?> given)
    {
        ConstructorInfo[] constructors = _type.GetConstructors(FlagsFor(_type) & ~BindingFlags.Static | BindingFlags.Instance);
        return new ScriptMethods(_type, "new", constructors).Construct(given);
    }

    private static bool IsOpen(Type type) =>
        type.IsPrimitive || type.IsArray || type.IsEnum || (type.Assembly == s_engine ? type.IsVisible : IsGame(type.Assembly)) || s_openTypes.Contains(type)
        || s_openNamespaces.Contains(type.Namespace ?? "") || typeof(ITuple).IsAssignableFrom(type);

    // What builds on the engine.
    private static bool IsGame(Assembly assembly) => assembly.GetReferencedAssemblies().Any(static reference => reference.Name == "Velmora.Engine");

    private MemberInfo FindValue(string name)
    {
        if (!_values.TryGetValue(name, out MemberInfo? known))
        {
            _values[name] = known = Members(name).FirstOrDefault(static member => member is not MethodBase) ?? throw new MissingMemberException($"{_type.Name} has no member {name}");
        }
        return known;
    }

    // Those of the class itself first, then those of its bases, and last the methods that its interfaces bring along.
    private IEnumerable<MemberInfo> Members(string name)
    {
        List<Type> levels = _type.IsInterface ? [_type, .. _type.GetInterfaces()] : [];
        for (Type? type = _type; type is not null && !_type.IsInterface; type = type.BaseType)
        {
            levels.Add(type);
        }
        IEnumerable<MemberInfo> members = Open(levels);
        return _type.IsInterface ? members : members.Concat(Open(_type.GetInterfaces()).Where(static member => member is MethodInfo { IsAbstract: false }));

        IEnumerable<MemberInfo> Open(IEnumerable<Type> types) => types.Where(IsOpen).SelectMany(type => type.GetMember(name, FlagsFor(type)));
    }

    private BindingFlags FlagsFor(Type type) => IsGame(type.Assembly) ? _flags | BindingFlags.NonPublic : _flags;
}
