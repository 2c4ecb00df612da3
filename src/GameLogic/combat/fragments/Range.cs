namespace GameLogic.Combat;

/// <summary>Where an attack or a search reaches.</summary>
public class Range
{
    public float distance;
    public AttackType attackType;
}

/// <summary>A sector of a ring. Searches for rectangles take the inner radius as the width and the outer one as the length.</summary>
public class HitRangeCylinder : Range
{
    public float iMaxRadius;
    public float iMinRadius;

    /// <summary>The whole opening angle in degrees.</summary>
    public int iAngle;
}

public class HitRangeRectangular : Range
{
    public int iWidth;
    public int iHeight;
}
