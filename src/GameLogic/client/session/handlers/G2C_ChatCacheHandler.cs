using GameLogic.Client.Messages;

namespace GameLogic.Client;

/// <summary>The lines that were said before the player came, the oldest first.</summary>
public class G2C_ChatCacheHandler : PushHandler<G2C_ChatCacheMsg>
{
    protected override void Run(Session session, G2C_ChatCacheMsg message)
    {
        foreach (ChatCache line in message.ChatCaches)
        {
            G2C_ChatHandler.Tell(line.SendUserUid, line.Photo, line.UserName, line.ChatInfo, line.Time);
        }
    }
}
