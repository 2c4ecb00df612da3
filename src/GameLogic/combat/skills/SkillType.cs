namespace GameLogic.Combat;

/// <summary>How a skill is carried out; the tables name it by its number.</summary>
public enum SkillType
{
    /// <summary>Segment by segment.</summary>
    Assemble = 4,
}
