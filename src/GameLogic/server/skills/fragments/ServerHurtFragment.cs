/*
 * Turns one hit report into damage and buffs. Execute reads the report and looks up the radius
 * type, Hurt picks the single target or gathers the units in range, and Blow.Hit deals the damage
 * and then draws the buffs. Blow copies what it needs from the cast and the attacker before the
 * first hit, so later targets are served alike even if the cast ends meanwhile. The attacker is
 * checked again before each hit.
 */
using System.Numerics;

namespace GameLogic.Server;

/// <summary>Hits one unit, or all enemies in a range.</summary>
[ServerFragmentType(FragmentType.NormalHurt, typeof(ServerHurtFragment))]
public class ServerHurtFragment : ServerHurtFragmentBase
{
    public override void Execute(VarStore varStore)
    {
        int radiusType = varStore.GetInt();
        float coefficient = varStore.GetFloat();
        // The store is read in order: Blow's constructor takes five fields here, so it has to run
        // between the coefficient and the target's id.
        Blow blow = new(m_skillData, varStore);
        string targetUid = varStore.GetString();
        if (API.Serializer.GetSerializer<RadiusTypeSerializer>()!.GetRangInfo(radiusType) is { } info)
        {
            Hurt(blow, info, coefficient, targetUid);
        }
        else
        {
            LogUtils.Warning("ServerHurtFragment::Execute failed , not found radiusType = ", radiusType.ToString());
        }
        // Reached for an unknown radius type too, since the cast recycles the fragment only on
        // this event.
        base.Execute(varStore);
    }

    private static void Hurt(in Blow blow, RadiusTypeInfo info, float coefficient, string targetUid)
    {
        ServerProp? target = ServerUnitManager.Ins.Get(targetUid);
        // A recycled unit counts as not found, so it can be neither hit nor the centre of a range.
        if (target is { isRecycle: true })
        {
            target = null;
        }
        if (info.radiusType == (int)AttackType.POINT)
        {
            // Dead monsters are still found here until the game server has answered with their drops.
            if (target is { dead: false })
            {
                blow.Hit(target);
            }
            else
            {
                LogUtils.Warning("ServerHurtFragment::Execute not found targetUid = ", targetUid);
            }
            return;
        }
        // Reference 0 centres the range on the attacker, any other value on the target. The
        // attacker is needed in both cases, as the search takes it too.
        if (blow.IsAttackerGone() || (info.reference == 0 ? blow.Attacker : target) is not { } centre)
        {
            return;
        }
        List<ServerProp> units = ListPool<ServerProp>.Get();
        Range range = RangeFactory.Ins.GetRange(info.radiusType, info, coefficient);
        ServerUnitManager.Ins.GetHitUnitsOnlyBeAttack(blow.Attacker, centre.position, centre.right, centre.forward, range, units);
        // The list was filled before the first hit, so a unit may have been recycled since and is
        // skipped. A false from Hit means that the attacker is gone, which ends the loop.
        foreach (ServerProp unit in units)
        {
            if (!unit.isRecycle && !blow.Hit(unit))
            {
                break;
            }
        }
        ListPool<ServerProp>.Release(units);
    }

    /// <summary>What all targets of one report have in common.</summary>
    private readonly struct Blow
    {
        private readonly string m_attackId;
        private readonly ServerUsedSkill m_usedSkill;
        private readonly SkillEffects m_effects;
        private readonly int m_segment;
        private readonly bool m_isDamage;
        private readonly bool m_isBeatBack;
        private readonly float m_beatBackDistance;
        private readonly float m_beatBackSpeed;
        private readonly bool m_isColoured;

        /// <summary>Where the attacker stood, so from where his targets are thrown back.</summary>
        private readonly Vector3 m_origin;

        public Blow(ServerSkillBase cast, VarStore varStore)
        {
            m_attackId = cast.attackId;
            m_usedSkill = cast.usedSkill;
            m_effects = new SkillEffects(cast);
            m_segment = cast.segment;
            Attacker = ServerUnitManager.Ins.Get(m_attackId);
            // Without an attacker this is the zero vector, but Hit returns before using it.
            m_origin = Attacker?.position ?? default;
            m_isDamage = varStore.GetBool();
            m_isBeatBack = varStore.GetBool();
            m_beatBackDistance = varStore.GetFloat();
            m_beatBackSpeed = varStore.GetFloat();
            m_isColoured = varStore.GetBool();
        }

        public ServerProp? Attacker { get; }

        /// <summary>An attacker may die of what his targets do to him.</summary>
        public bool IsAttackerGone()
        {
            if (Attacker is { isRecycle: false })
            {
                return false;
            }
            LogUtils.Warning("ServerHurtFragment::Execute not found attackUid = ", m_attackId);
            return true;
        }

        /// <summary>False when there is no attacker any more.</summary>
        public bool Hit(ServerProp target)
        {
            if (IsAttackerGone())
            {
                return false;
            }
            ServerCalResult result = ServerManager.Ins.CalculationSkillDamage(Attacker, target, m_usedSkill, m_segment, m_isDamage, m_isBeatBack, m_beatBackDistance, m_beatBackSpeed, m_origin, m_isColoured);
            // A miss gives no buffs. After a hit that recycled the target, AddTo draws none
            // either, because it checks isRecycle before each buff.
            if (result.type != AtkType.Miss)
            {
                m_effects.AddTo(target);
            }
            ServerCalResult.Release(result);
            return true;
        }
    }
}
