namespace GameLogic.Server;

// Buffs that give the attacker health and mana for his hits.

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

/// <summary>A share of his maximum mana.</summary>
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

/// <summary>For each kill what his <see cref="Stat.KillHPRec"/> and <see cref="Stat.KillMPRec"/> say.</summary>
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

/// <summary>For each hit what his <see cref="Stat.HitHPRec"/> and <see cref="Stat.HitMPRec"/> say.</summary>
[ServerBuffType(ServerBuffType.Hurt_Prop_Add, typeof(ServerHurtPropAddBuff))]
public class ServerHurtPropAddBuff : ServerTriggerBuff
{
    public override bool TriggerAttack(ServerCalResult result) =>
        result.type != AtkType.Miss && Roll() && ServerKillPropAddBuff.Recover(result.attack, Stat.HitHPRec, Stat.HitMPRec);
}
