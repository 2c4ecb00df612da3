using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace GameLogic.Combat;

// Whom trees and buttons choose. Distances are those on the floor to the border of the unit; of several equally near the first one counts.
public partial class UnitManager
{
    [Flags]
    private enum Wanted
    {
        All = 0,
        Alive = 1,

        /// <summary>Blows can reach the unit.</summary>
        Attackable = 2,
    }

    public bool CheckNearstEnemyWithoutBeAttack<T>(Vector3 position, float distance) where T : DynamicUnit
    {
        foreach (Unit unit in m_units)
        {
            if (unit is T wanted && Is(wanted, Wanted.Alive | Wanted.Attackable) && Reach(position, wanted) <= distance)
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Appends all living units within the distance; false when there are none.</summary>
    public bool GetInRangeUnits<T>(Transform role, float distance, ref List<T> monsters) where T : DynamicUnit
    {
        Vector3 position = role.Position;
        int before = monsters.Count;
        foreach (Unit unit in m_units)
        {
            if (unit is T { isDead: false } wanted && Reach(position, wanted) <= distance)
            {
                monsters.Add(wanted);
            }
        }
        return monsters.Count > before;
    }

    /// <summary>The living unit with the least health within the distance.</summary>
    public bool GetInRangeLowestHpUnit<T>(Transform role, float distance, [NotNullWhen(true)] out DynamicUnit? target) where T : DynamicUnit
    {
        Vector3 position = role.Position;
        int lowest = int.MaxValue;
        target = null;
        foreach (Unit unit in m_units)
        {
            if (unit is T { isDead: false } wanted && wanted.unitProp.hpValue < lowest && Reach(position, wanted) <= distance)
            {
                target = wanted;
                lowest = wanted.unitProp.hpValue;
            }
        }
        return target != null;
    }

    /// <summary>The nearest living unit within the distance, also one whom no blow reaches now.</summary>
    public bool GetNearstEnemy<T>(Transform role, float distance, [NotNullWhen(true)] out T? monster, out float realDis) where T : DynamicUnit
    {
        realDis = float.MaxValue;
        monster = FindNearest<T>(role.Position, distance, Wanted.Alive, ref realDis);
        return monster != null;
    }

    /// <summary>The nearest living unit within the distance whom blows can reach, when it is nearer than the distance given.</summary>
    public bool GetNearstEnemyWithoutBeAttack<T>(Transform role, float distance, [NotNullWhen(true)] out T? monster, ref float realDis) where T : DynamicUnit
    {
        monster = FindNearest<T>(role.Position, distance, Wanted.Alive | Wanted.Attackable, ref realDis);
        return monster != null;
    }

    /// <summary>The same among the attacker's opponents, seen from a shot.</summary>
    public bool GetNearstEnemyWithoutBeAttack(DynamicUnit? attacker, Transform bullet, float distance, [NotNullWhen(true)] out DynamicUnit? defenser, ref float realDis)
    {
        defenser = null;
        switch (attacker)
        {
            case Monster:
                defenser = FindNearest<Frendly>(bullet.Position, distance, Wanted.Alive | Wanted.Attackable, ref realDis);
                break;
            case Frendly:
                defenser = FindNearest<Monster>(bullet.Position, distance, Wanted.Alive | Wanted.Attackable, ref realDis);
                break;
            default:
                LogUtils.Warning("UnitManager::GetNearstEnemyWithoutBeAttack Unrecognized type");
                break;
        }
        return defenser != null;
    }

    /// <summary>Whom of his own side the attacker should heal: the one with the least health within the distance.</summary>
    public bool GetFrendlyLowestHp(DynamicUnit? attacker, float distance, [NotNullWhen(true)] out DynamicUnit? frendly)
    {
        switch (attacker)
        {
            case Monster:
                return GetInRangeLowestHpUnit<Monster>(attacker.Transform, distance, out frendly);
            case Frendly:
                return GetInRangeLowestHpUnit<Frendly>(attacker.Transform, distance, out frendly);
            default:
                LogUtils.Warning("UnitManager::GetFrendlyLowestHp Unrecognized type");
                frendly = null;
                return false;
        }
    }

    /// <summary>The nearest unit within the distance, dead ones too.</summary>
    public bool GetNearestPlayer<T>(Transform role, float distance, [NotNullWhen(true)] out T? monster) where T : DynamicUnit
    {
        float best = float.MaxValue;
        monster = FindNearest<T>(role.Position, distance, Wanted.All, ref best);
        return monster != null;
    }

    /// <summary>The hero, when he is within the distance and nearer than the one given.</summary>
    public bool GetNearestPlayer(Transform role, float distance, [NotNullWhen(true)] out Player? player, ref float minDis)
    {
        player = FindNearest<Player>(role.Position, distance, Wanted.All, ref minDis);
        return player != null;
    }

    /// <inheritdoc cref="GetMonsterAttackTargetNearest(Transform, float, out Unit, out float)"/>
    public bool GetMonsterAttackTargetNearest(Transform role, float distance, [NotNullWhen(true)] out Unit? unit) =>
        GetMonsterAttackTargetNearest(role, distance, out unit, out _);

    /// <summary>The hero or the partner who is nearest within the distance, dead ones too.</summary>
    public bool GetMonsterAttackTargetNearest(Transform role, float distance, [NotNullWhen(true)] out Unit? unit, out float minDis)
    {
        minDis = float.MaxValue;
        unit = FindNearest<Frendly>(role.Position, distance, Wanted.All, ref minDis);
        return unit != null;
    }

    /// <summary>The nearest monster that only a leap reaches; false when one can be struck from here.</summary>
    public bool GetTeleportTarget(Vector3 position, float attackDis, float teleportDis, [NotNullWhen(true)] out Monster? unit)
    {
        if (attackDis >= teleportDis)
        {
            LogUtils.Error("teleport range must be greater than attack range.");
        }
        float best = float.MaxValue;
        unit = FindNearest<Monster>(position, float.MaxValue, Wanted.Alive | Wanted.Attackable, ref best);
        return unit != null && best > attackDis && best <= teleportDis;
    }

    /// <summary>How many monsters of the room can still be struck.</summary>
    public int CheckGateSurplusCount(int level)
    {
        int count = 0;
        foreach (Unit unit in m_units)
        {
            if (unit is Monster monster && Is(monster, Wanted.Alive | Wanted.Attackable) && monster.unitProp is MonsterProp prop && prop.gateIndex == level)
            {
                count++;
            }
        }
        return count;
    }

    /// <summary>Whether a living monster of the room is there, also one whom no blow reaches now.</summary>
    public bool HasMonster(int gateIndex)
    {
        foreach (Unit unit in m_units)
        {
            if (unit is Monster { isDead: false, unitProp: MonsterProp prop } && prop.gateIndex == gateIndex)
            {
                return true;
            }
        }
        return false;
    }

    private static bool Is(DynamicUnit unit, Wanted wanted) =>
        !(unit.isDead && wanted.HasFlag(Wanted.Alive)) && (unit.isCanBeAttack || !wanted.HasFlag(Wanted.Attackable));

    private static float Reach(Vector3 position, DynamicUnit unit) => MathUtils.Distance2D(position, unit.Transform.Position) - unit.radius;

    private T? FindNearest<T>(Vector3 position, float distance, Wanted wanted, ref float best) where T : DynamicUnit
    {
        T? nearest = null;
        foreach (Unit unit in m_units)
        {
            if (unit is T candidate && Is(candidate, wanted) && Reach(position, candidate) is float reach && reach <= distance && reach < best)
            {
                nearest = candidate;
                best = reach;
            }
        }
        return nearest;
    }
}
