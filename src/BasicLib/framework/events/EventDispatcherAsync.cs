namespace Velmora.BasicLib.Event;

/// <summary>An object that raises its events in the next frame, each id once. For the main thread only.</summary>
public class EventDispatcherAsync : EventListeners, IEventDispatcher
{
    /// <summary>Handlers that keep raising events of their own dispatcher must not hold up the frame for ever.</summary>
    private const int MOST_EVENTS_PER_FRAME = 10000;

    private readonly List<Event> m_eventsList = [];
    private NextManager.OnNextEnterFrameDelegate? m_execute;

    /// <summary>Not for this dispatcher, which never tells an event at once.</summary>
    public virtual bool DispatchEvent(int eventId, VarStore? varStore) =>
        throw new NotSupportedException("please use DispatchEventAsync instead.");

    /// <summary>Raises the event in the next frame. While an event of the same id waits, this one is dropped with its payload.</summary>
    public bool DispatchEventAsync(int eventId, VarStore? varStore)
    {
        if (!IsWaiting(eventId))
        {
            m_eventsList.Add(new Event(eventId, varStore));
        }
        ExecuteNextFrame();
        return true;
    }

    /// <summary>Raises all waiting events, and those that the handlers add meanwhile.</summary>
    public void OnExecuteDispatcher(VarStore? varStore)
    {
        for (int told = 0; m_eventsList.Count > 0; told++)
        {
            if (told == MOST_EVENTS_PER_FRAME)
            {
                LogUtils.Error("EventDispatcherAsync::OnExecuteDispatcher too many events in one frame, the rest waits. eventId = ", m_eventsList[0].eventId.ToString());
                ExecuteNextFrame();
                return;
            }
            Event waiting = m_eventsList[0];
            m_eventsList.RemoveAt(0);
            try
            {
                DispatchEventNextFrame(waiting.eventId, waiting.varStore);
            }
            catch
            {
                // The failure ends this pass; the other events follow in the next frame.
                ExecuteNextFrame();
                throw;
            }
        }
    }

    public bool DispatchEventNextFrame(int eventId, VarStore? varStore) => Deliver(eventId, varStore);

    public override void Destroy()
    {
        base.Destroy();
        m_eventsList.Clear();
    }

    private void ExecuteNextFrame() => Singler<NextManager>.Ins.Next(m_execute ??= OnExecuteDispatcher, null);

    private bool IsWaiting(int eventId)
    {
        foreach (Event waiting in m_eventsList)
        {
            if (waiting.eventId == eventId)
            {
                return true;
            }
        }
        return false;
    }

    private readonly record struct Event(int eventId, VarStore? varStore);
}
