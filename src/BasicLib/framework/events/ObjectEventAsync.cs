namespace Velmora.BasicLib.Event;

/// <summary>A bus that delivers once a frame, in the order of the sends. What the handlers send is delivered in the same frame.</summary>
public class ObjectEventAsync<T> : EventBus<T>, ISingler, IUpdate where T : struct, Enum
{
    /// <summary>Handlers that keep answering each other must not hold up the frame for ever.</summary>
    private const int MOST_SENDS_PER_FRAME = 10000;

    private readonly Queue<ExecuteData> m_sendQueues = new();

    public virtual void OnInit() => UpdateManager.Ins.Add(this);

    /// <summary>Registers a handler for an id, once.</summary>
    public override void Add(T eventId, OnEventDelegate handler)
    {
        if (!IsRegistered(eventId, handler))
        {
            base.Add(eventId, handler);
        }
    }

    /// <summary>Queues the event; without a handler for the id it is dropped, with its payload.</summary>
    public void SendAsync(T eventId, VarStore? data)
    {
        if (Contains(eventId))
        {
            m_sendQueues.Enqueue(new ExecuteData(eventId, data));
        }
        else
        {
            data?.Destroy();
        }
    }

    public virtual void Update() => DeliverAll(static _ => true);

    /// <summary>Delivers the queued events with these ids, and what their handlers send. Events with other ids are dropped.</summary>
    protected void DeliverAll(Predicate<T> isMeant)
    {
        for (int delivered = 0; m_sendQueues.Count > 0; delivered++)
        {
            if (delivered == MOST_SENDS_PER_FRAME)
            {
                LogUtils.Error("ObjectEventAsync::Update too many sends in one frame, the rest waits. EventID = ", m_sendQueues.Peek().eventId.ToString());
                return;
            }
            ExecuteData send = m_sendQueues.Dequeue();
            // The handlers may have been removed since the send.
            if (isMeant(send.eventId) && Contains(send.eventId))
            {
                Deliver(send.eventId, send.varStore, "ObjectEventAsync::Send ");
            }
            else
            {
                send.varStore?.Destroy();
            }
        }
    }

    /// <summary>Drops the queued events with these ids.</summary>
    protected void Drop(Predicate<T> isMeant)
    {
        for (int left = m_sendQueues.Count; left > 0; left--)
        {
            ExecuteData send = m_sendQueues.Dequeue();
            if (isMeant(send.eventId))
            {
                send.varStore?.Destroy();
            }
            else
            {
                m_sendQueues.Enqueue(send);
            }
        }
    }

    public override void Destroy()
    {
        base.Destroy();
        m_sendQueues.Clear();
        UpdateManager.Ins.Remove(this);
    }

    private readonly record struct ExecuteData(T eventId, VarStore? varStore);
}
