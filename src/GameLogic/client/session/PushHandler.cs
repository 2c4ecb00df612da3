using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace GameLogic.Client;

public abstract class PushHandler
{
    internal abstract MessageDescriptor message { get; }

    internal abstract void Run(Session session, IMessage message);
}

/// <summary>Handles a message T that the game server sends without a request. Each such class is created once, by itself.</summary>
public abstract class PushHandler<T> : PushHandler where T : IMessage<T>, new()
{
    internal sealed override MessageDescriptor message { get; } = new T().Descriptor;

    internal sealed override void Run(Session session, IMessage message) => Run(session, (T)message);

    protected abstract void Run(Session session, T message);
}
