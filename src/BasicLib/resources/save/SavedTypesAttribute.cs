using System.Reflection;

namespace Velmora.BasicLib.Attribute;

/// <summary>
/// Lists the types of an assembly that save files may hold: storages, closed generic ones as such, and the classes and
/// enumerations in them. A class that does not write itself is saved by its own fields. A file that names any other type is refused.
/// </summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class SavedTypesAttribute(params Type[] types) : System.Attribute
{
    public Type[] Types => types;

    /// <summary>What all assemblies list.</summary>
    internal static HashSet<Type> All =>
        [.. AppDomain.CurrentDomain.GetAssemblies().SelectMany(static assembly => assembly.GetCustomAttribute<SavedTypesAttribute>()?.Types ?? [])];
}
