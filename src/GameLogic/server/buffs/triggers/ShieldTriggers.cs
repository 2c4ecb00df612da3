namespace GameLogic.Server;

// Those that take a hit for their unit.

/// <summary>Only for a hit that would kill, and that no other one of its kind takes.</summary>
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
