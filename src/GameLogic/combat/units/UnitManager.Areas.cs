using System.Numerics;

namespace GameLogic.Combat;

// Who is hit. Results are appended to the caller's list.
public partial class UnitManager
{
    /// <summary>Sectors and circles ask whether they touch a circle of this size around the unit, however large it is.</summary>
    private const float TARGET_RADIUS = 0.2f;

    /// <summary>Units of exactly this class in the range, whatever their state. A point counts as a sector.</summary>
    public void GetHitUnits<T>(Transform transform, Range range, Type type, ref List<T> units) where T : DynamicUnit
    {
        switch (range.attackType)
        {
            case AttackType.POINT or AttackType.SECTOR or AttackType.CIRCLE:
                GetSectorUnits(transform, range, type, ref units);
                break;
            case AttackType.RECTANGLE:
                GetRectangleUnits(transform, range, type, ref units);
                break;
        }
    }

    public void GetSectorUnits<T>(Transform transform, Range range, Type type, ref List<T> units) where T : DynamicUnit
    {
        foreach (Unit unit in m_units)
        {
            if (unit.GetType() == type && IsInSector(transform, (HitRangeCylinder)range, unit))
            {
                units.Add((T)unit);
            }
        }
    }

    public void GetRectangleUnits<T>(Transform transform, Range range, Type type, ref List<T> units) where T : DynamicUnit
    {
        Rectangle2D area = Area(transform, (HitRangeCylinder)range);
        foreach (Unit unit in m_units)
        {
            if (unit.GetType() == type && IsInRectangle(area, (T)unit))
            {
                units.Add((T)unit);
            }
        }
    }

    /// <summary>The opponents in the range whom blows can reach.</summary>
    public void GetHitUnitsOnlyBeAttack(DynamicUnit attacker, Range range, ref List<DynamicUnit> units)
    {
        switch (attacker)
        {
            case Monster:
                GetHitUnitsOnlyBeAttack<Frendly>(attacker.Transform, range, ref units);
                break;
            case Frendly:
                GetHitUnitsOnlyBeAttack<Monster>(attacker.Transform, range, ref units);
                break;
            default:
                LogUtils.Warning("UnitManager::GetHitUnitsOnlyBeAttack Unrecognized type");
                break;
        }
    }

    /// <summary>Units in the range whom blows can reach, dead ones too. A point gives the nearest one in reach.</summary>
    public void GetHitUnitsOnlyBeAttack<T>(Transform transform, Range range, ref List<DynamicUnit> units) where T : DynamicUnit
    {
        switch (range.attackType)
        {
            case AttackType.POINT:
                GetPointUnitsOnlyBeAttack<T>(transform, range, ref units);
                break;
            case AttackType.SECTOR or AttackType.CIRCLE:
                GetSectorUnitsOnlyBeAttack<T>(transform, range, ref units);
                break;
            case AttackType.RECTANGLE:
                GetRectangleUnitsOnlyBeAttack<T>(transform, range, ref units);
                break;
        }
    }

    public void GetSectorUnitsOnlyBeAttack<T>(Transform transform, Range range, ref List<DynamicUnit> units) where T : DynamicUnit
    {
        foreach (Unit unit in m_units)
        {
            if (unit is T { isCanBeAttack: true } wanted && IsInSector(transform, (HitRangeCylinder)range, wanted))
            {
                units.Add(wanted);
            }
        }
    }

    public void GetRectangleUnitsOnlyBeAttack<T>(Transform transform, Range range, ref List<DynamicUnit> units) where T : DynamicUnit
    {
        Rectangle2D area = Area(transform, (HitRangeCylinder)range);
        foreach (Unit unit in m_units)
        {
            if (unit is T { isCanBeAttack: true } wanted && IsInRectangle(area, wanted))
            {
                units.Add(wanted);
            }
        }
    }

    /// <summary>Appends the nearest unit in reach, whatever its state; false when there is none.</summary>
    public bool GetPointUnitsOnlyBeAttack<T>(Transform role, Range range, ref List<DynamicUnit> monsters) where T : DynamicUnit
    {
        float best = float.MaxValue;
        T? found = FindNearest<T>(role.Position, range.distance, Wanted.All, ref best);
        if (found == null)
        {
            return false;
        }
        monsters.Add(found);
        return true;
    }

    /// <summary>All others whose middle is so near to that of the unit.</summary>
    public List<T> GetCricleUnits<T>(float radius, Unit unit) where T : DynamicUnit
    {
        List<T> units = GetCricleUnits<T>(radius, unit.Transform.Position);
        units.RemoveAll(found => ReferenceEquals(found, unit));
        return units;
    }

    /// <summary>All whose middle is so near to the place.</summary>
    public List<T> GetCricleUnits<T>(float radius, Vector3 position) where T : DynamicUnit
    {
        List<T> units = [];
        foreach (Unit unit in m_units)
        {
            if (unit is T wanted && MathUtils.Distance2DLessEqual(position, wanted.Transform.Position, radius))
            {
                units.Add(wanted);
            }
        }
        return units;
    }

    private static bool IsInSector(Transform transform, HitRangeCylinder range, Unit unit) =>
        ShapeCollision.CheckCricleInSector(transform.Position, transform.Forward, unit.Transform.Position, TARGET_RADIUS, range);

    private static bool IsInRectangle(Rectangle2D area, DynamicUnit unit) =>
        ShapeCollision.CheckCricleInRectangle(new Cricle2D(Flat(unit.Transform.Position), unit.radius), area);

    // The rectangle lies half behind the attacker.
    private static Rectangle2D Area(Transform transform, HitRangeCylinder range) =>
        new(Flat(transform.Position), Flat(transform.Forward), range.iMinRadius, range.iMaxRadius);

    private static Vector2 Flat(Vector3 position) => new(position.X, position.Z);
}
