namespace GameLogic.Server;

/// <summary>Tells the client all of the player's slots.</summary>
public class UsedSkillPropTask : DelayTask
{
    public override void Execute()
    {
        // He may have left the game meanwhile.
        if (ServerUnitManager.Ins.playerProp is { } player)
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_USED_SKILL_PROP_UPDATE, VarStore.CreateVarStore()
                .AddString(player.uniqueId)
                .AddStore(ServerSkillManager.Ins.GetPlayerSkillLogic(player).skillGroup.ToStore()));
        }
    }
}

/// <summary>Tells the client one of the player's slots.</summary>
public class SingleUsedSkillPropTask : DelayTask
{
    public ServerUsedSkill? usedSkill { get; set; }

    public override void Execute()
    {
        if (usedSkill is not null && ServerUnitManager.Ins.playerProp is { } player)
        {
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_USED_SKILL_PROP_SINGLE_UPDATE, VarStore.CreateVarStore()
                .AddString(player.uniqueId)
                .AddInt64(usedSkill.mainSkillUid)
                .AddStore(usedSkill.ToStore()));
        }
    }

    public override void Recycle()
    {
        base.Recycle();
        usedSkill = null;
    }
}
