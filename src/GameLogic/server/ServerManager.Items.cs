using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>What has happened to an item in the bag.</summary>
public enum BagOprater
{
    ADD = 1,
    REMOVE,
    REPLACE,
}

// Events for the client about single items and the bag.
public partial class ServerManager
{
    /// <summary>Sends the bag once all changes of this frame are in it.</summary>
    public void RefreshBagDataToClient() => TaskManager.Create<RefreshBagTask>(TaskDefine.REFRESH_BAG_DATA_TO_CLIENT).Start();

    /// <summary>Tells of one item that has come into the bag, left it, or come in for another.</summary>
    public void RefreshSingleBagData(BagOprater type, ServerItemInfo item) => API.NetEvent.SendAsync(
        type switch
        {
            BagOprater.ADD => NetEventId.SERVER_CLIENT_QUEST_BAG_ADD_DATA_SINGLE,
            BagOprater.REMOVE => NetEventId.SERVER_CLIENT_QUEST_BAG_REMOVE_DATA_SINGLE,
            _ => NetEventId.SERVER_CLIENT_QUEST_BAG_INSTEAD_DATA_SINGLE,
        },
        item.ToMiniStore());

    /// <summary>Has the game server use up a props item and appends what comes of it. A refusal is told to the player.</summary>
    public async Task QuestUseProps(long uniqueId, List<ServerItemInfo> itemInfos)
    {
        if (await ServerBagManager.Ins.Spend<G2C_UseProps>(new C2G_UseProps { UniqueId = uniqueId }, uniqueId) is { } reply && !IsRefused(reply.Error))
        {
            ServerItemManager.Ins.ResolvePackage(reply.Package, itemInfos);
        }
    }
}

/// <summary>Numbers that tell tasks of one class apart.</summary>
public static class TaskDefine
{
    public const long REFRESH_BAG_DATA_TO_CLIENT = 10000;
}
