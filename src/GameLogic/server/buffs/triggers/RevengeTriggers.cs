namespace GameLogic.Server;

// Those that hurt the attacker.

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
