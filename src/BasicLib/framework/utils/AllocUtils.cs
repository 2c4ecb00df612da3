using System.Reflection;

namespace Velmora.BasicLib.Utils;

/// <summary>Finds the program's classes by name, by base and by the attributes they carry, and makes objects of them. For the main thread only.</summary>
public static partial class AllocUtils
{
    private static Assembly[] s_assemblies = [];

    /// <summary>Registers all classes of the assemblies with these simple names. Of classes with one full name the first counts.</summary>
    public static void Init(IReadOnlySet<string> assemblyHashs) =>
        s_assemblies = [.. AppDomain.CurrentDomain.GetAssemblies().Where(assembly => assemblyHashs.Contains(assembly.GetName().Name!))];

    /// <summary>The class with this full name, a registered one first; null when nobody knows it.</summary>
    public static Type? GetType(string typeName) =>
        s_assemblies.Concat(AppDomain.CurrentDomain.GetAssemblies()).Select(assembly => assembly.GetType(typeName)).FirstOrDefault(static found => found is not null);

    /// <summary>A new object of the class with this full name, or null when there is no such class.</summary>
    public static object? CreateVar(string strTypeName) => GetType(strTypeName) is { } type ? CreateVar(type) : null;

    /// <summary>A new object of the class. What its constructor throws reaches the caller as it is.</summary>
    public static object CreateVar(Type cType) =>
        Activator.CreateInstance(cType, BindingFlags.Instance | BindingFlags.Public | BindingFlags.DoNotWrapExceptions, null, null, null)!;

    public static T CreateVar<T>() => (T)CreateVar(typeof(T));

    /// <summary>The classes below this one, of all loaded assemblies or of the registered ones.</summary>
    public static List<Type> GetAllSubTypes(Type aBaseClass, bool allDomain) =>
        [.. (allDomain ? AppDomain.CurrentDomain.GetAssemblies() : s_assemblies).SelectMany(assembly => TypesBelow(aBaseClass, assembly))];

    /// <summary>The attributes of this kind on the classes below a base, inherited ones too.</summary>
    public static List<T> GetAttribute<T>(Type baseType, bool allDomain) where T : System.Attribute =>
        AttributesOf<T>(GetAllSubTypes(baseType, allDomain));

    /// <inheritdoc cref="GetAttribute{T}(Type,bool)"/>
    public static List<T> GetAttribute<T>(Type baseType, Assembly assembly) where T : System.Attribute =>
        AttributesOf<T>(TypesBelow(baseType, assembly));

    /// <summary>The attributes of this kind on all classes of an assembly.</summary>
    public static List<T> GetAttribute<T>(Assembly assembly) where T : System.Attribute => AttributesOf<T>(TypesBelow(typeof(object), assembly));

    private static List<T> AttributesOf<T>(IEnumerable<Type> types) where T : System.Attribute =>
        [.. types.SelectMany(static type => type.GetCustomAttributes<T>(inherit: true))];

    /// <summary>An assembly of which something is missing has no classes here.</summary>
    private static List<Type> TypesBelow(Type baseType, Assembly assembly)
    {
        try
        {
            return assembly.IsDynamic ? [] : new AssemblyClasses(assembly).Below(baseType);
        }
        catch (Exception missing) when (missing is TypeLoadException or FileNotFoundException)
        {
            return [];
        }
    }
}
