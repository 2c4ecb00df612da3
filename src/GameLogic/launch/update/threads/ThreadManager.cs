namespace Velmora.BasicLib.Download;

/// <summary>Lets ten pieces of work go on at once, the others in order of arrival. For the main thread only.</summary>
public class ThreadManager : ISingler
{
    public const int THREADNUM = 10;

    private readonly List<BaseThreadEvent> m_listWaitExcuteEvent = [];
    private readonly List<ExecuteThread> m_listThread = [];

    public virtual void OnInit()
    {
    }

    public void AddEvent(BaseThreadEvent threadEvent)
    {
        m_listWaitExcuteEvent.Add(threadEvent);
        CheckExcute();
    }

    /// <summary>Stops the work, or forgets it when it has not begun.</summary>
    public void StopEvent(BaseThreadEvent threadEvent)
    {
        m_listWaitExcuteEvent.Remove(threadEvent);
        if (m_listThread.Find(thread => thread.m_threadEvent == threadEvent) is { } thread)
        {
            thread.Stop();
            m_listThread.Remove(thread);
        }
        CheckExcute();
    }

    private void CheckExcute()
    {
        while (m_listThread.Count < THREADNUM && m_listWaitExcuteEvent.Count > 0)
        {
            ExecuteThread thread = new(m_listWaitExcuteEvent[0]);
            m_listWaitExcuteEvent.RemoveAt(0);
            m_listThread.Add(thread);
            thread.Star();
        }
    }
}
