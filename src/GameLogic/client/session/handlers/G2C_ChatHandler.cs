/*
 * Passes a chat line on as SERVER_CLIENT_CHAT_INFO. G2C_ChatCacheHandler calls Tell too, so cached
 * and new lines reach the listeners in the same form.
 */
using System.Globalization;
using GameLogic.Client.Messages;

namespace GameLogic.Client;

/// <summary>Somebody has said something.</summary>
public class G2C_ChatHandler : PushHandler<G2C_ChatBroadcast>
{
    protected override void Run(Session session, G2C_ChatBroadcast message) =>
        Tell(message.SendUserUid, message.Photo, message.UserName, message.ChatInfo, message.Time);

    /// <summary>
    /// The order is part of the event: sender as text, photo, name, text, time.
    /// </summary>
    internal static void Tell(long sender, string photo, string name, string text, long time) =>
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_CHAT_INFO, VarStore.CreateVarStore()
            .AddString(sender.ToString(CultureInfo.InvariantCulture)).AddString(photo).AddString(name).AddString(text).AddInt64(time));
}
