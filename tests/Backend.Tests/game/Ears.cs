using GameLogic.Client;
using GameLogic.Client.Messages;
using Google.Protobuf;

namespace Velmora.Backend.Tests;

/// <summary>Brings what the server sends unasked to whoever holds the session.</summary>
internal static class Ears
{
    private static readonly Dictionary<Session, Action<IMessage>> s_listeners = [];

    public static void Listen(Session session, Action<IMessage> listener) => s_listeners.Add(session, listener);

    public abstract class Ear<T> : PushHandler<T> where T : IMessage<T>, new()
    {
        protected sealed override void Run(Session session, T message) => s_listeners[session](message);
    }

    public sealed class OfItems : Ear<G2C_RefreshItem>;

    public sealed class OfProgress : Ear<G2C_RefreshBaseProp>;

    public sealed class OfMail : Ear<G2C_RecivedMail>;

    public sealed class OfChat : Ear<G2C_ChatBroadcast>;

    public sealed class OfOldChat : Ear<G2C_ChatCacheMsg>;

    public sealed class OfNotices : Ear<G2C_NoticeBroadcast>;

    public sealed class OfAward : Ear<G2C_OfflineAwardMsg>;

    public sealed class OfLogout : Ear<G2C_Logout>;
}
