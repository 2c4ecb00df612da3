namespace Velmora.BasicLib.Event;

/// <summary>The handlers of an object's events, in the order in which they registered.</summary>
public abstract class EventListeners
{
    private Dictionary<int, List<OnBubbleEventHandler>>? m_mList;

    /// <summary>Taken from the pool only by objects that really use events.</summary>
    private Dictionary<int, List<OnBubbleEventHandler>> m_list => m_mList ??= DictionaryPool<int, List<OnBubbleEventHandler>>.Get();

    /// <summary>Registers a handler for an id, once.</summary>
    public virtual void AddEventListener(int type, OnBubbleEventHandler function)
    {
        if (!m_list.TryGetValue(type, out List<OnBubbleEventHandler>? handlers))
        {
            handlers = ListPool<OnBubbleEventHandler>.Get();
            m_list.Add(type, handlers);
        }
        else if (handlers.Contains(function))
        {
            LogUtils.Warning("EventDispatcher::AddEventListener type = ", type.ToString(), " already existing!");
            return;
        }
        handlers.Add(function);
    }

    /// <summary>Whether somebody has listened to the id since the last <see cref="RemoveEventListeners"/>.</summary>
    public virtual bool HasEventListener(int type) => m_mList is not null && m_mList.ContainsKey(type);

    public virtual void RemoveEventListener(int type, OnBubbleEventHandler function)
    {
        if (m_mList is not null && m_mList.TryGetValue(type, out List<OnBubbleEventHandler>? handlers))
        {
            handlers.Remove(function);
        }
    }

    public virtual void RemoveEventListeners()
    {
        if (m_mList is null)
        {
            return;
        }
        foreach (List<OnBubbleEventHandler> handlers in m_mList.Values)
        {
            ListPool<OnBubbleEventHandler>.Release(handlers);
        }
        m_mList.Clear();
    }

    /// <summary>Forgets every handler. The object can be used again afterwards.</summary>
    public virtual void Destroy()
    {
        RemoveEventListeners();
        if (m_mList is not null)
        {
            DictionaryPool<int, List<OnBubbleEventHandler>>.Release(m_mList);
            m_mList = null;
        }
    }

    /// <summary>Calls the handlers that the id has now, whatever they add or remove. What a handler throws reaches the caller.</summary>
    private protected bool Deliver(int eventId, VarStore? varStore)
    {
        bool listened = false;
        if (m_mList is not null && m_mList.TryGetValue(eventId, out List<OnBubbleEventHandler>? handlers))
        {
            List<OnBubbleEventHandler> called = TemporaryListPools.Instance.GetList(handlers);
            foreach (OnBubbleEventHandler handler in called)
            {
                if (varStore is not null)
                {
                    varStore.position = 0;
                }
                handler?.Invoke(varStore!);
            }
            TemporaryListPools.Instance.PushList(called);
            listened = true;
        }
        varStore?.Destroy();
        return listened;
    }
}
