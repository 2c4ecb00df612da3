using GameLogic.Client.Messages;

namespace GameLogic.Client;

/// <summary>A notice to all players: the key of a text and what to fill into it.</summary>
public class G2C_NoticeBroadcastHandler : PushHandler<G2C_NoticeBroadcast>
{
    protected override void Run(Session session, G2C_NoticeBroadcast message)
    {
        VarStore notice = VarStore.CreateVarStore().AddString(message.NoticeInfo).AddInt(message.ColorType).AddInt(message.NoticeArgs.Count);
        foreach (string argument in message.NoticeArgs)
        {
            notice.AddString(argument);
        }
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_NOTICE_BROADCAST, notice);
    }
}
