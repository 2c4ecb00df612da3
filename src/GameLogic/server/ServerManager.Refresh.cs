namespace GameLogic.Server;

// Numbers that have changed go to the client once a frame, however often they change.
public partial class ServerManager
{
    public void RefreshPlayerPropToClient()
    {
        if (ServerUnitManager.Ins.playerProp is { } player)
        {
            Refresh<PlayerTask>(player.uniqueId);
        }
    }

    public void RefreshMonsterPropToClient(string uniqueId) => Refresh<MonsterTask>(uniqueId);

    public void RefreshPartnerPropToClient(string uniqueId) => Refresh<PartnerTask>(uniqueId);

    /// <summary>Tells the client all of the hero's slots.</summary>
    public void SendUsedSkillPropChange()
    {
        if (ServerUnitManager.Ins.playerProp is { } player)
        {
            TaskManager.Create<UsedSkillPropTask>(StringHash.Of(player.uniqueId)).Start();
        }
    }

    /// <summary>Sends a unit's records at once; they then belong to the event.</summary>
    public void RefreshPropToClient(string uniqueId, VarStore prop, VarStore dyProp) =>
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PROP_CHANGE, VarStore.CreateVarStore().AddString(uniqueId).AddStore(prop).AddStore(dyProp));

    private static void Refresh<T>(string uniqueId) where T : UnitTask
    {
        T task = TaskManager.Create<T>(StringHash.Of(uniqueId));
        task.uniqueId = uniqueId;
        task.Start();
    }
}
