using GameLogic.Client.Messages;
using GameLogic.Server;

namespace GameLogic.Client;

/// <summary>What the player has earned while he was away. The items themselves come with <see cref="G2C_RefreshItem"/>.</summary>
public class G2C_OfflineAwardHandler : PushHandler<G2C_OfflineAwardMsg>
{
    protected override void Run(Session session, G2C_OfflineAwardMsg message)
    {
        VarStore award = VarStore.CreateVarStore().AddInt64(message.OfflineTime).AddInt(message.Gold).AddInt(message.Exp);
        ServerManager.AppendPackage(award, message.Package);
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_OFFLINE_AWARD, award);
    }
}
