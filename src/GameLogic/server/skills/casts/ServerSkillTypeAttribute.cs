namespace GameLogic.Server;

/// <summary>Says for which kind of skill a class is.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class ServerSkillTypeAttribute(SkillType buffType, Type type) : System.Attribute
{
    public SkillType buffType { get; } = buffType;

    public Type type { get; } = type;
}
