namespace GameLogic.Combat;

/// <summary>Makes ranges from the rows of the table.</summary>
public class RangeFactory : Singler<RangeFactory>, ISingler
{
    public virtual void OnInit()
    {
    }

    /// <summary>The row's range, its lengths multiplied by the coefficient.</summary>
    public Range GetRange(int attackType, RadiusTypeInfo info, float coefficient) => new HitRangeCylinder
    {
        iMaxRadius = info.radiusMax * coefficient,
        iMinRadius = info.radiusMin * coefficient,
        iAngle = info.radiusAngle,
        attackType = (AttackType)attackType,
        distance = info.radiusMax * coefficient,
    };
}
