namespace GameLogic.Server;

// Buffs that react by giving another buff.

/// <summary>When a skill puts a <see cref="ServerBuffType.Control"/> buff on the unit.</summary>
[ServerBuffType(ServerBuffType.BeControl, typeof(ServerBeControlBuff))]
public class ServerBeControlBuff : ServerTriggerBuff
{
    public override bool TriggerAddBuff(ServerBaseBuff buff)
    {
        if (buff.buffInfo?.BuffType != (int)ServerBuffType.Control || !Roll())
        {
            return false;
        }
        if (ServerBuffFactory.Ins.Get(m_param, createrUid) is { } answer)
        {
            buff.dynamicProp!.AddBuff(answer);
            ServerBuffFactory.Ins.RecycleRefused(answer);
        }
        return true;
    }
}

[ServerBuffType(ServerBuffType.BeInjuredCrit, typeof(ServerBeInjuredCritBuff))]
public class ServerBeInjuredCritBuff : ServerTriggerBuff
{
    public override bool TriggerInjured(ServerCalResult result) => result.type == AtkType.Crit && Roll() && Give(GetDefenseOptionUnit(result), result.defense);
}

[ServerBuffType(ServerBuffType.BeInjuredEvd, typeof(ServerBeInjuredEvdBuff))]
public class ServerBeInjuredEvdBuff : ServerTriggerBuff
{
    public override bool TriggerInjured(ServerCalResult result) => result.type == AtkType.Miss && Roll() && Give(GetDefenseOptionUnit(result), result.defense);
}

/// <summary>When the unit has little health before the hit. <c>m_chance</c> is no probability here: the buff always fires below this percentage of health.</summary>
[ServerBuffType(ServerBuffType.BeInjuredHpLess, typeof(ServerBeInjuredHpLessBuff))]
public class ServerBeInjuredHpLessBuff : ServerTriggerBuff
{
    public override bool TriggerInjured(ServerCalResult result) =>
        result.defense.hpValue / (float)result.defense.maxHpValue < m_chance / 100f && Give(GetDefenseOptionUnit(result), result.defense);
}

[ServerBuffType(ServerBuffType.GetHurt, typeof(ServerGetHurtBuff))]
public class ServerGetHurtBuff : ServerTriggerBuff
{
    public override bool TriggerInjured(ServerCalResult result) => result.hurtValue >= 1 && Roll() && Give(GetDefenseOptionUnit(result), result.defense);
}

[ServerBuffType(ServerBuffType.MakeCrit, typeof(ServerMakeCritBuff))]
public class ServerMakeCritBuff : ServerTriggerBuff
{
    public override bool TriggerAttack(ServerCalResult result) => result.type is AtkType.Crit or AtkType.CritDead && Roll() && Give(GetAttackOptionUnit(result), result.attack);
}

[ServerBuffType(ServerBuffType.HurtAddBuff, typeof(ServerHurtAddBuffBuff))]
public class ServerHurtAddBuffBuff : ServerTriggerBuff
{
    public override bool TriggerAttack(ServerCalResult result) => result.type != AtkType.Miss && Roll() && Give(GetAttackOptionUnit(result), result.attack);
}
