namespace GameLogic.Server;

/// <summary>Says for which kind of fragment a class is.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class ServerFragmentTypeAttribute(FragmentType fragType, Type type) : System.Attribute
{
    public FragmentType fragType { get; } = fragType;

    public Type type { get; } = type;
}
