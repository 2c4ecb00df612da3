namespace Velmora.BasicLib.Event;

/// <summary>The handlers of game-wide events. An exception in one is logged, and the others are still called.</summary>
public abstract class EventBus<T> where T : struct, Enum
{
    /// <summary>The payload is read from its first cell and is null when the event has none.</summary>
    public delegate void OnEventDelegate(VarStore varStore);

    private readonly Dictionary<T, List<OnEventDelegate>> m_dic = [];

    public virtual void Add(T eventId, OnEventDelegate handler)
    {
        if (handler is null)
        {
            LogUtils.Error("ObjectListenerEvent::Add handler is null. eventId = ", eventId.ToString());
        }
        if (!m_dic.TryGetValue(eventId, out List<OnEventDelegate>? handlers))
        {
            m_dic.Add(eventId, handlers = []);
        }
        handlers.Add(handler!);
    }

    public void Remove(T eventId, OnEventDelegate handler)
    {
        if (handler is null)
        {
            LogUtils.Error("ObjectListenerEvent::Remove handler is null. eventId = ", eventId.ToString());
        }
        if (m_dic.TryGetValue(eventId, out List<OnEventDelegate>? handlers))
        {
            handlers.Remove(handler!);
            if (handlers.Count == 0)
            {
                m_dic.Remove(eventId);
            }
        }
    }

    /// <summary>Drops every handler of the id.</summary>
    public void Clear(T eventId) => m_dic.Remove(eventId);

    /// <summary>Whether the id has a handler.</summary>
    public bool Contains(T eventId) => m_dic.ContainsKey(eventId);

    /// <summary>Drops every handler.</summary>
    public virtual void Destroy() => m_dic.Clear();

    private protected bool IsRegistered(T eventId, OnEventDelegate handler) =>
        m_dic.TryGetValue(eventId, out List<OnEventDelegate>? handlers) && handlers.Contains(handler);

    /// <summary>Calls the handlers that the id has now, whatever they add or remove, then gives the payload back to its pool.</summary>
    private protected void Deliver(T eventId, VarStore? data, string failure)
    {
        List<OnEventDelegate> called = ListPool<OnEventDelegate>.Get();
        called.AddRange(m_dic[eventId]);
        foreach (OnEventDelegate handler in called)
        {
            if (data is not null)
            {
                data.position = 0;
            }
            try
            {
                handler(data!);
            }
            catch (Exception exception)
            {
                LogUtils.Error(failure, exception.Message, " EventID = ", eventId.ToString(), " [", exception.StackTrace, "]");
            }
        }
        ListPool<OnEventDelegate>.Release(called);
        data?.Destroy();
    }
}
