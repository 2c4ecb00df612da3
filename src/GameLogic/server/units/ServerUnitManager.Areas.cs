using System.Numerics;

namespace GameLogic.Server;

// Who is in an area. The dead are in none. Lists are the caller's; what is found comes after what they hold.
public partial class ServerUnitManager
{
    /// <summary>Shared by all searches, which ask one unit after the other.</summary>
    private readonly Cricle2D m_target = new();

    /// <summary>The attacker's enemies that can be hit in a range around him.</summary>
    public bool GetHitUnitsOnlyBeAttack(ServerProp? attacker, Range range, List<ServerProp> units) =>
        GetHitUnitsOnlyBeAttack(attacker, attacker?.position ?? default, attacker?.right ?? default, attacker?.forward ?? default, range, units);

    /// <summary>The attacker's enemies that can be hit in a range elsewhere.</summary>
    public bool GetHitUnitsOnlyBeAttack(ServerProp? attacker, Vector3 position, Vector3 right, Vector3 forward, Range range, List<ServerProp> units) => attacker switch
    {
        ServerMonsterProp => GetHitUnitsOnlyBeAttack<ServerFrendlyProp>(position, right, forward, range, units),
        ServerFrendlyProp => GetHitUnitsOnlyBeAttack<ServerMonsterProp>(position, right, forward, range, units),
        _ => Refuse(),
    };

    /// <summary>The unit itself and those of its side in a range around it.</summary>
    public bool GetFriendly(ServerProp? centerUnit, Range range, List<ServerProp> units) => centerUnit switch
    {
        ServerMonsterProp => GetHitUnitsOnlyBeAttack<ServerMonsterProp>(centerUnit.position, centerUnit.right, centerUnit.forward, range, units),
        ServerFrendlyProp => GetHitUnitsOnlyBeAttack<ServerFrendlyProp>(centerUnit.position, centerUnit.right, centerUnit.forward, range, units),
        _ => Refuse(),
    };

    /// <summary>Appends the units in the range; true when the list is not empty afterwards.</summary>
    public bool GetHitUnitsOnlyBeAttack<T>(Vector3 position, Vector3 right, Vector3 forward, Range range, List<ServerProp> units) where T : ServerProp => range.attackType switch
    {
        AttackType.POINT => GetSectorUnitsOnlyBeAttack<T>(position, right, range, units),
        AttackType.SECTOR or AttackType.CIRCLE => GetSectorUnitsOnlyBeAttack<T>(position, forward, range, units),
        AttackType.RECTANGLE => GetRectangleUnitsOnlyBeAttack<T>(position, right, forward, range, units),
        _ => false,
    };

    public bool GetSectorUnitsOnlyBeAttack<T>(Vector3 position, Vector3 forward, Range range, List<ServerProp> units) where T : ServerProp
    {
        HitRangeCylinder sector = (HitRangeCylinder)range;
        foreach (ServerProp unit in m_unitProps)
        {
            if (unit is T { dead: false, isCanBeAttack: true } && ShapeCollision.CheckCricleInSector(position, forward, unit.position, unit.radius, sector))
            {
                units.Add(unit);
            }
        }
        return units.Count > 0;
    }

    /// <summary>The rectangle's middle is the position; right does not matter.</summary>
    public bool GetRectangleUnitsOnlyBeAttack<T>(Vector3 position, Vector3 right, Vector3 forward, Range range, List<ServerProp> units) where T : ServerProp
    {
        HitRangeCylinder size = (HitRangeCylinder)range;
        Rectangle2D rectangle = new(Floor(position), Floor(forward), size.iMinRadius, size.iMaxRadius);
        foreach (ServerProp unit in m_unitProps)
        {
            if (unit is T { dead: false, isCanBeAttack: true })
            {
                m_target.pos = Floor(unit.position);
                m_target.radius = unit.radius;
                if (ShapeCollision.CheckCricleInRectangle(m_target, rectangle))
                {
                    units.Add(unit);
                }
            }
        }
        return units.Count > 0;
    }

    /// <summary>Those around a unit, without itself, whether or not they can be hit.</summary>
    public List<T> GetCricleUnits<T>(float radius, ServerProp unit) where T : ServerProp
    {
        List<T> units = GetCricleUnits<T>(radius, unit.position);
        units.RemoveAll(found => found == unit);
        return units;
    }

    public List<T> GetCricleUnits<T>(float radius, Vector3 position) where T : ServerProp =>
        [.. m_unitProps.OfType<T>().Where(unit => !unit.dead && ShapeCollision.CheckPointToPointLessDist(Floor(position), Floor(unit.position), radius))];

    /// <summary>The unit that is nearest to the object, nearer than the distance and than what was found before.</summary>
    public bool GetNearstEnemy<T>(SceneObject role, float distance, ref T? monster, ref float realDis) where T : ServerProp
    {
        bool isFound = false;
        foreach (ServerProp unit in m_unitProps)
        {
            if (unit is not T { dead: false } near)
            {
                continue;
            }
            float reach = MathUtils.Distance2D(role.Transform.Position, unit.position) - unit.radius;
            if (reach < realDis && reach < distance)
            {
                (realDis, monster, isFound) = (reach, near, true);
            }
        }
        return isFound;
    }

    private static bool Refuse()
    {
        LogUtils.Warning("ServerUnitManager::GetHitUnitsOnlyBeAttack Unrecognized type!");
        return false;
    }

    private static Vector2 Floor(Vector3 position) => new(position.X, position.Z);
}
