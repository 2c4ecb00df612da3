/*
 * Packs the mail into a new store through ServerManager.AppendMail and sends it on as
 * CLIENT_SERVER_RECIVED_MAIL; it keeps nothing itself.
 */
using GameLogic.Client.Messages;
using GameLogic.Server;

namespace GameLogic.Client;

/// <summary>A mail has arrived.</summary>
public class G2C_ReciveMailHandler : PushHandler<G2C_RecivedMail>
{
    protected override void Run(Session session, G2C_RecivedMail message) =>
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_RECIVED_MAIL, ServerManager.AppendMail(VarStore.CreateVarStore(), message.Mail));
}
