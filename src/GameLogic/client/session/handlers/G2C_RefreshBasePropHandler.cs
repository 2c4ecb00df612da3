using GameLogic.Client.Messages;
using GameLogic.Server;

namespace GameLogic.Client;

/// <summary>The hero has gained experience or gold, and perhaps a level.</summary>
public class G2C_RefreshBasePropHandler : PushHandler<G2C_RefreshBaseProp>
{
    protected override void Run(Session session, G2C_RefreshBaseProp message)
    {
        ServerUnitManager.Ins.LoadProtoBaseProp(message);
        ServerManager.Ins.RefreshPlayerPropToClient();
    }
}
