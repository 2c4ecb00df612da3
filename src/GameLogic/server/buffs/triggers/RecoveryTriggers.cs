namespace GameLogic.Server;

// Those that give the attacker health and mana.

/// <summary>A share of the damage as health.</summary>
[ServerBuffType(ServerBuffType.Vampire, typeof(ServerBeInjuredVampireBuff))]
public class ServerBeInjuredVampireBuff : ServerTriggerBuff
{
    public override bool TriggerAttack(ServerCalResult result)
    {
        bool fires = result.type != AtkType.Miss && Roll();
        if (fires)
        {
            result.attack.AddHp(Share(result.hurtValue));
        }
        return fires;
    }
}

/// <summary>A share of all the mana that he can have.</summary>
[ServerBuffType(ServerBuffType.ManaRegen, typeof(ServerBeInjuredManaRegenBuff))]
public class ServerBeInjuredManaRegenBuff : ServerTriggerBuff
{
    public override bool TriggerAttack(ServerCalResult result)
    {
        bool fires = result.type != AtkType.Miss && Roll();
        if (fires)
        {
            result.attack.AddMp(Share(result.attack.maxMpValue));
        }
        return fires;
    }
}

/// <summary>What his numbers promise for a kill.</summary>
[ServerBuffType(ServerBuffType.Kill_Prop_Add, typeof(ServerKillPropAddBuff))]
public class ServerKillPropAddBuff : ServerTriggerBuff
{
    public override bool TriggerAttack(ServerCalResult result) =>
        result.type is AtkType.Dead or AtkType.CritDead && Roll() && Recover(result.attack, Stat.KillHPRec, Stat.KillMPRec);

    internal static bool Recover(ServerProp unit, Stat hp, Stat mp)
    {
        unit.AddHp((int)(Math.Max(0f, (unit.healPowerRec + 100) / 100f) * Math.Max(0, unit[hp])));
        unit.AddMp(Math.Max(0, unit[mp]));
        return true;
    }
}

/// <summary>What his numbers promise for a hit.</summary>
[ServerBuffType(ServerBuffType.Hurt_Prop_Add, typeof(ServerHurtPropAddBuff))]
public class ServerHurtPropAddBuff : ServerTriggerBuff
{
    public override bool TriggerAttack(ServerCalResult result) =>
        result.type != AtkType.Miss && Roll() && ServerKillPropAddBuff.Recover(result.attack, Stat.HitHPRec, Stat.HitMPRec);
}
