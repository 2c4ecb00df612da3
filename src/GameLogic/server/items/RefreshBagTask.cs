namespace GameLogic.Server;

/// <summary>Sends the whole bag, once for all changes of a frame.</summary>
public class RefreshBagTask : DelayTask
{
    public override void Execute() => API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_QUEST_BAG_DATA, ServerBagManager.Ins.ToStore());
}
