using System.Numerics;

namespace GameLogic.Server;

// Buffs that hurt the attacker.

/// <summary>Throws a share of the damage back, at least 1.</summary>
[ServerBuffType(ServerBuffType.Thorny, typeof(ServerBeInjuredThornyBuff))]
public class ServerBeInjuredThornyBuff : ServerTriggerBuff
{
    public override bool TriggerInjured(ServerCalResult result)
    {
        bool fires = result.type != AtkType.Miss && !result.attack.isRecycle && Roll();
        if (fires)
        {
            result.attack.ReduceHp(AtkType.None, Math.Max(1, Share(result.hurtValue)), result.defense.uniqueId);
        }
        return fires;
    }
}

/// <summary>Answers with the unit's normal attack.</summary>
[ServerBuffType(ServerBuffType.HitBack, typeof(ServerBeInjuredHitBackBuff))]
public class ServerBeInjuredHitBackBuff : ServerTriggerBuff
{
    /// <summary>Set during a counter-attack, which is not answered: two units with this buff would go on forever.</summary>
    private static bool s_isStriking;

    public override bool TriggerInjured(ServerCalResult result)
    {
        if (s_isStriking || result.type == AtkType.Miss || result.attack.isRecycle || !Roll())
        {
            return false;
        }
        ServerSkillLogic? skillLogic = ServerSkillManager.Ins.GetSkillLogic(result.defense.uniqueId);
        if (skillLogic is null)
        {
            LogUtils.Warning("ServerBeInjuredHitBackBuff::TriggerInjured skillLogic is null.");
        }
        else if (skillLogic.skillGroup?.GetNormalAttack() is { } normalAttack)
        {
            Strike(result, normalAttack);
        }
        return true;
    }

    private static void Strike(ServerCalResult result, ServerUsedSkill skill)
    {
        // The first segment of some attacks only aims, without any damage.
        int segment = Math.Max(0, Array.FindIndex(skill.skillInfo.skillIntensity, static intensity => intensity > 0f)) + 1;
        s_isStriking = true;
        try
        {
            ServerCalResult.Release(ServerManager.Ins.CalculationSkillDamage(result.defense, result.attack, skill, segment, beDamage: false, isBeakBack: false, beatBackDis: 0f, beakBackSpeed: 0f, Vector3.Zero, isChangeColor: false));
        }
        finally
        {
            s_isStriking = false;
        }
    }
}
