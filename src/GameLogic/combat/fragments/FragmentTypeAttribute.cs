namespace GameLogic.Combat;

/// <summary>Says for which kind of fragment a class, or a class of parameters, is.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class FragmentTypeAttribute(FragmentType fragType, Type type) : System.Attribute
{
    public FragmentType fragType { get; } = fragType;

    public Type type { get; } = type;
}
