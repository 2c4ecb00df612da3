namespace Velmora.BasicLib.Thread;

/// <summary>Runs so many jobs at once on other threads, the rest in order of arrival, and hands the finished ones back on the main thread.</summary>
public abstract class JobPool<TPool>(int maxThread) : SinglerMono<TPool> where TPool : JobPool<TPool>
{
    private readonly Lock m_lock = new();
    private readonly List<ThreadJob> m_threadJobs = [];
    private readonly List<ThreadJob> m_waitThreadJobs = [];

    public int runingCount => m_threadJobs.Count;

    public int waitCount => m_waitThreadJobs.Count;

    /// <summary>
    /// Starts the job, or lets it wait while all places are taken. A job that waits already is not taken twice. One that is
    /// still running waits to run once more if all places are taken, as the log's writer needs it; else nothing happens.
    /// </summary>
    public void Push(ThreadJob job)
    {
        try
        {
            lock (m_lock)
            {
                if (m_threadJobs.Count < maxThread)
                {
                    Start(job);
                }
                else if (!m_waitThreadJobs.Contains(job))
                {
                    m_waitThreadJobs.Add(job);
                }
            }
        }
        catch (Exception failure)
        {
            LogUtils.Warning("ThreadPools::Push ", failure.Message);
        }
    }

    public bool Contains<T>(T job) where T : ThreadJob
    {
        lock (m_lock)
        {
            return m_threadJobs.Contains(job) || m_waitThreadJobs.Contains(job);
        }
    }

    /// <summary>Asks every job of a kind to stop; they stay where they are.</summary>
    public void Stop<T>() where T : ThreadJob
    {
        foreach (ThreadJob job in AllJobs())
        {
            if (job is T)
            {
                job.Stop();
            }
        }
    }

    /// <summary>Stops and forgets every job. Those that run on are never handed back.</summary>
    public void Clear()
    {
        foreach (ThreadJob job in TakeAllJobs())
        {
            job.Stop();
        }
    }

    /// <summary>As <see cref="Clear"/>, and ends the pool.</summary>
    public void Destroy()
    {
        DropJobs();
        Destroy(SceneObject);
    }

    protected override void Update()
    {
        int index = 0;
        while (TakeDone(ref index) is { } job)
        {
            job.Dispatcher();
        }
    }

    protected override void OnDestroy()
    {
        DropJobs();
        base.OnDestroy();
    }

    private void Start(ThreadJob job)
    {
        if (!m_threadJobs.Contains(job))
        {
            job.isDone = false;
            m_threadJobs.Add(job);
            Background.Run(() => job.ThreadExecute(null));
        }
    }

    /// <summary>The next finished job from the index on. Its place is filled before it is handed back, so what its listeners push waits in line.</summary>
    private ThreadJob? TakeDone(ref int index)
    {
        lock (m_lock)
        {
            for (; index < m_threadJobs.Count; index++)
            {
                ThreadJob job = m_threadJobs[index];
                if (job.isDone)
                {
                    m_threadJobs.RemoveAt(index);
                    if (m_waitThreadJobs.Count > 0)
                    {
                        ThreadJob next = m_waitThreadJobs[0];
                        m_waitThreadJobs.RemoveAt(0);
                        Start(next);
                    }
                    return job;
                }
            }
            return null;
        }
    }

    private void DropJobs()
    {
        foreach (ThreadJob job in TakeAllJobs())
        {
            job.Stop();
            job.RemoveEventListeners();
        }
    }

    private ThreadJob[] AllJobs()
    {
        lock (m_lock)
        {
            return [.. m_threadJobs, .. m_waitThreadJobs];
        }
    }

    private ThreadJob[] TakeAllJobs()
    {
        lock (m_lock)
        {
            ThreadJob[] jobs = AllJobs();
            m_threadJobs.Clear();
            m_waitThreadJobs.Clear();
            return jobs;
        }
    }
}

/// <summary>For everything that would hold up a frame: saves, texts, the word filter.</summary>
public class ThreadPools() : JobPool<ThreadPools>(MAX_THREAD)
{
    public const int MAX_THREAD = 5;
}

/// <summary>One job after the other: the log's writer. Any thread may push.</summary>
public class ThreadQueuePools() : JobPool<ThreadQueuePools>(MAX_THREAD)
{
    public const int MAX_THREAD = 1;
}
