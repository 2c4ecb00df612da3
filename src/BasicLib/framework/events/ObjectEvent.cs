namespace Velmora.BasicLib.Event;

/// <summary>A bus that delivers inside the send.</summary>
public class ObjectEvent<T> : EventBus<T>, ISingler where T : struct, Enum
{
    private T? m_currentEventId;

    public virtual void OnInit()
    {
    }

    /// <summary>Raises the event. While an id is being delivered, further sends of it are dropped with their payload.</summary>
    public void Send(T eventId, VarStore? data)
    {
        if (m_currentEventId is { } current && EqualityComparer<T>.Default.Equals(current, eventId))
        {
            LogUtils.Error("ObjectEvent::Send the same eventId = ", eventId.ToString(), " cause an endless loop!");
            return;
        }
        if (!Contains(eventId))
        {
            data?.Destroy();
            return;
        }
        m_currentEventId = eventId;
        Deliver(eventId, data, "ObjectListenerEvent::Send ");
        m_currentEventId = null;
    }
}
