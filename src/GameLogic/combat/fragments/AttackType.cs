namespace GameLogic.Combat;

/// <summary>The shape of a range.</summary>
public enum AttackType
{
    /// <summary>A single unit.</summary>
    POINT,
    SECTOR,
    CIRCLE,
    RECTANGLE,
}
