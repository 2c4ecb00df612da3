using GameLogic.Client;
using GameLogic.Client.Messages;

namespace Velmora.Backend;

/// <summary>What everybody hears.</summary>
internal static class Chats
{
    /// <summary>Bytes of old lines that travel together, so that a packet has room for one more.</summary>
    private const int MessageSize = 60_000;

    public static G2C_Chat Chat(Turn turn, C2G_Chat request)
    {
        if (request.ChatInfo.Length is 0 or > Rules.ChatLength)
        {
            throw new SessionException(ErrorCode.ERR_RpcFail);
        }
        ChatCache line = new() { UserName = turn.Hero.Name, ChatInfo = request.ChatInfo, SendUserUid = turn.Hero.Id, Time = turn.Now };
        turn.Store.Add(line, Rules.ChatLines);
        turn.PushToAll(new G2C_ChatBroadcast { UserName = line.UserName, ChatInfo = line.ChatInfo, SendUserUid = line.SendUserUid, Time = line.Time });
        return new G2C_Chat();
    }

    /// <summary>Sends the last lines, the oldest first.</summary>
    public static G2C_ChatCache ChatCache(Turn turn, C2G_ChatCache request)
    {
        G2C_ChatCacheMsg message = new();
        int size = 0;
        foreach (ChatCache line in turn.Store.ChatLines())
        {
            if (size > MessageSize)
            {
                turn.Send(message);
                (message, size) = (new G2C_ChatCacheMsg(), 0);
            }
            message.ChatCaches.Add(line);
            size += line.CalculateSize();
        }
        turn.Send(message);
        return new G2C_ChatCache();
    }
}
