namespace Velmora.Engine;

/// <summary>Lets scripts replace the methods of this assembly: those of the named classes, or of all when none is named.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class HotPatchAttribute(params Type[] classes) : Attribute
{
    public Type[] Classes { get; } = classes;
}

/// <summary>Keeps scripts from replacing a method, or those of a class, of the classes in it and of those derived from it. On an assembly it names whole namespaces.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct | AttributeTargets.Interface | AttributeTargets.Constructor | AttributeTargets.Method | AttributeTargets.Assembly)]
public sealed class NoHotPatchAttribute(params string[] namespaces) : Attribute
{
    public string[] Namespaces { get; } = namespaces;
}
