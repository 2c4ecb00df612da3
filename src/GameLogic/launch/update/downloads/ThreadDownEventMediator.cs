namespace Velmora.BasicLib.Download;

/// <summary>
/// Stands between the game and the download workers: files go out to them and come back when an attempt has ended.
/// Each batch has one of its own, so a worker that is late disturbs no other batch.
/// </summary>
public sealed class ThreadDownEventMediator
{
    private readonly Lock m_lockObject = new();
    private readonly List<DownloadData> m_queWaitEvents = [];
    private readonly List<DownloadData> m_compDown = [];
    private readonly List<ThreadDownEvent> m_listEvent = [];
    private volatile bool m_isPause;

    /// <summary>Whether the workers begin no further file.</summary>
    public bool pause
    {
        get => m_isPause;
        set => m_isPause = value;
    }

    /// <summary>Sets so many workers to work.</summary>
    public void Register(int threadNum)
    {
        for (int i = 0; i < threadNum; i++)
        {
            ThreadDownEvent worker = new(this);
            m_listEvent.Add(worker);
            Singler<ThreadManager>.Ins.AddEvent(worker);
        }
    }

    /// <summary>Ends the workers, and what they have begun.</summary>
    public void Remove()
    {
        m_listEvent.ForEach(Singler<ThreadManager>.Ins.StopEvent);
        m_listEvent.Clear();
    }

    /// <summary>Queues a file for its next attempt.</summary>
    public void AddEvent(DownloadData data)
    {
        lock (m_lockObject)
        {
            m_queWaitEvents.Add(data);
        }
    }

    /// <summary>Gives a worker the next file whose time has come.</summary>
    public DownloadData? GetEvent()
    {
        if (m_isPause)
        {
            return null;
        }
        lock (m_lockObject)
        {
            int next = m_queWaitEvents.FindIndex(static data => data.nextAttempt <= Time.Real);
            if (next < 0)
            {
                return null;
            }
            DownloadData data = m_queWaitEvents[next];
            m_queWaitEvents.RemoveAt(next);
            return data;
        }
    }

    /// <summary>Takes a file back from a worker, whatever has become of it.</summary>
    public void AddCompDownList(DownloadData data)
    {
        lock (m_lockObject)
        {
            m_compDown.Add(data);
        }
    }

    /// <summary>Moves the files that have come back to the caller's list.</summary>
    public void ClearCompDownList(List<DownloadData> finished)
    {
        lock (m_lockObject)
        {
            finished.AddRange(m_compDown);
            m_compDown.Clear();
        }
    }
}
