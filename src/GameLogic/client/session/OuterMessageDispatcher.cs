using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace GameLogic.Client;

/// <summary>Hands what the game server sends unasked to the <see cref="PushHandler{T}"/> for it.</summary>
public sealed class OuterMessageDispatcher
{
    private readonly Dictionary<MessageDescriptor, PushHandler> m_handlers = [];

    public OuterMessageDispatcher()
    {
        foreach (Type type in AllocUtils.GetAllSubTypes(typeof(PushHandler), allDomain: false))
        {
            if (!type.IsAbstract)
            {
                PushHandler handler = (PushHandler)AllocUtils.CreateVar(type);
                m_handlers.Add(handler.message, handler);
            }
        }
    }

    public void Dispatch(Session session, IMessage message)
    {
        if (m_handlers.TryGetValue(message.Descriptor, out PushHandler? handler))
        {
            handler.Run(session, message);
        }
        else
        {
            LogUtils.Error("OuterMessageDispatcher::Dispatch nobody handles ", message.Descriptor.Name);
        }
    }
}
