using System.Numerics;
using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>Reports kills to the game server and tells the client what lies on the ground then.</summary>
public class ServerDropItemManager : Singler<ServerDropItemManager>, ISingler
{
    /// <summary>Items lie on a grid of so many rows and columns, with the monster in its middle.</summary>
    private const int SIDE = 3;

    public virtual void OnInit()
    {
    }

    /// <summary>Ends when the drops have been told, or when there is nothing to tell.</summary>
    /// <param name="monsterId">The key of the monster's row.</param>
    public async Task Drop(string monsterId, int gateLevel, Vector3 monsterPos)
    {
        int level = ServerUnitManager.Ins.levelNumber;
        if (await ServerManager.Ins.Ask<G2C_KillMonster>(new C2G_KillMonster { MonsterId = monsterId, GateLevel = gateLevel }) is not { } reply)
        {
            return;
        }
        ServerManager.IsRefused(reply.Error);
        ServerManager.Ins.RefreshPlayerPropToClient();
        if (level != ServerUnitManager.Ins.levelNumber)
        {
            // The hero has begun another try or left: the floor on which they would lie is gone.
            return;
        }
        // The client lets the monster's gold fly in any case.
        VarStore answer = VarStore.CreateVarStore().AddVector3(monsterPos).AddBool(true).AddBool(reply.DropSucceed);
        if (reply.DropSucceed)
        {
            List<ServerItemInfo> items = [];
            ServerItemManager.Ins.ResolvePackage(reply.Package, items);
            Place(items, monsterPos, answer);
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DROP_ITEMS, answer);
    }

    /// <summary>Appends the items, each with a place of its own until all places are taken.</summary>
    private static void Place(List<ServerItemInfo> items, Vector3 monsterPos, VarStore answer)
    {
        float spacing = API.Config!.drop_spacing;
        List<int> places = [];
        answer.AddInt(items.Count);
        foreach (ServerItemInfo item in items)
        {
            if (places.Count == 0)
            {
                places.AddRange(Enumerable.Range(0, SIDE * SIDE));
            }
            int index = Chance.Range(0, places.Count);
            int place = places[index];
            places.RemoveAt(index);
            answer.AddInt64(item.uniqueId).AddString(item.itemId).AddEnum(item.itemType)
                .AddVector3(monsterPos)
                .AddVector3(monsterPos + new Vector3(place / SIDE - 1, 0f, place % SIDE - 1) * spacing);
        }
    }
}
