namespace GameLogic.Combat;

/// <summary>Says for which kind of skill a class is.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class SkillTypeAttribute(SkillType buffType, Type type) : System.Attribute
{
    public SkillType buffType { get; } = buffType;

    public Type type { get; } = type;
}
