using System.Numerics;

namespace GameLogic.Server;

// What a hit does: the client hears of it, then the buffs of both react, then the defender loses health.
public partial class ServerManager
{
    /// <summary>One hit on one unit. The caller gives the result back.</summary>
    /// <param name="beDamage">Only for the client, like all that follows.</param>
    /// <param name="isBeakBack">Whether the defender is thrown back, away from the position.</param>
    public ServerCalResult CalculationSkillDamage(ServerProp? attack, ServerProp? defense, ServerUsedSkill usedSkill, int segment, bool beDamage, bool isBeakBack, float beatBackDis, float beakBackSpeed, Vector3 position, bool isChangeColor)
    {
        if (attack is null or { isRecycle: true } || defense is null or { isRecycle: true })
        {
            LogUtils.Error("ServerManager::CalculationSkillDamage attacker = null defenser = null");
            return ServerCalResult.Get();
        }
        ServerCalResult result = ServerCalculationUtils.SkillInjured(attack, defense, usedSkill, segment);
        SendAttack(result, usedSkill.skillId, beDamage);
        if (result.type != AtkType.Miss)
        {
            if (isBeakBack)
            {
                API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_ATTACK_BACK, VarStore.CreateVarStore().AddString(defense.uniqueId).AddVector3(position).AddFloat(beatBackDis).AddFloat(beakBackSpeed));
            }
            if (isChangeColor)
            {
                API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_ATTACK_COLOR, VarStore.CreateVarStore().AddString(defense.uniqueId));
            }
        }
        result.type = TypeOf(result);
        attack.TriggerAttack(result);
        defense.TriggerInjured(result);
        return result;
    }

    private static void SendAttack(ServerCalResult result, string skillId, bool beDamage) =>
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_ATTACK, VarStore.CreateVarStore()
            .AddString(result.attack.uniqueId).AddString(result.defense.uniqueId).AddEnum(result.type).AddBool(beDamage).AddString(skillId));

    /// <summary>The hit's type for buffs, which also says whether it kills.</summary>
    private static AtkType TypeOf(ServerCalResult result)
    {
        ServerProp defense = result.defense;
        bool kills = !defense.dead && !defense.dynamicProp.isShielded && defense.hpValue > 0 && defense.hpValue <= result.hurtValue;
        return result.type switch
        {
            AtkType.CritDead => kills ? AtkType.CritDead : AtkType.Crit,
            AtkType.None when kills => AtkType.Dead,
            _ => result.type,
        };
    }
}
