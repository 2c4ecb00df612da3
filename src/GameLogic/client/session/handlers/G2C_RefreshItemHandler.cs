using GameLogic.Client.Messages;
using GameLogic.Server;

namespace GameLogic.Client;

/// <summary>Items have come into the bag or left it. Nothing else changes what the player owns.</summary>
public class G2C_RefreshItemHandler : PushHandler<G2C_RefreshItem>
{
    protected override void Run(Session session, G2C_RefreshItem message)
    {
        if (ServerUnitManager.Ins.playerProp is null)
        {
            // The player has left, and the next one must not find them.
            return;
        }
        List<ServerItemInfo> items = [];
        ServerItemManager.Ins.ResolvePackage(message.AddPackage, items);
        items.ForEach(ServerBagManager.Ins.AddToBag);
        items.Clear();
        // The new objects only identify the player's own, by their unique ids.
        ServerItemManager.Ins.ResolvePackage(message.RemovePackage, items);
        items.ForEach(ServerManager.Ins.TakeAway);
        ServerManager.Ins.RefreshBagDataToClient();
    }
}
