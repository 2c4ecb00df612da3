namespace GameLogic.Server;

// Buffs that take a hit for their unit.

/// <summary>Fires only for a hit that would kill, and only when no other buff of this kind takes that hit.</summary>
[ServerBuffType(ServerBuffType.Undead, typeof(ServerBeInjuredUndeadBuff))]
public class ServerBeInjuredUndeadBuff : ServerTriggerBuff
{
    public override bool TriggerInjured(ServerCalResult result) =>
        result.type != AtkType.Miss && !dynamicProp!.unDead && Roll() && result.defense.hpValue <= result.hurtValue && (dynamicProp.unDead = true);
}

[ServerBuffType(ServerBuffType.BlockDmg, typeof(ServerBeInjuredBlockDmgBuff))]
public class ServerBeInjuredBlockDmgBuff : ServerTriggerBuff
{
    public override bool TriggerInjured(ServerCalResult result) => result.type != AtkType.Miss && Roll() && (dynamicProp!.blockDmg = true);
}

[ServerBuffType(ServerBuffType.Invincible, typeof(ServerBeInjuredInvincibleBuff))]
public class ServerBeInjuredInvincibleBuff : ServerTriggerBuff
{
    public override bool TriggerInjured(ServerCalResult result) => result.type != AtkType.Miss && Roll() && (dynamicProp!.invincible = true);
}
