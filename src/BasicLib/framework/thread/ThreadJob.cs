namespace Velmora.BasicLib.Thread;

/// <summary>
/// Work for another thread. Its owner fills in what it needs, listens to <see cref="THREAD_JOB_COMPLETE"/> and pushes it
/// to <see cref="ThreadPools"/>; the event comes on the main thread, carries the job, and the results are in the job.
/// </summary>
public abstract class ThreadJob : EventDispatcherAsync
{
    public static readonly int THREAD_JOB_COMPLETE = StringHash.Of("THREAD_JOB_COMPLETE");

    private volatile bool m_isDone;

    public enum State
    {
        None,
        Succeed,
        Failed,
    }

    /// <summary>Whether the work has ended since it was last started. What the job wrote before is there to be read then.</summary>
    public bool isDone
    {
        get => m_isDone;
        protected internal set => m_isDone = value;
    }

    /// <summary>What the work returned; unchanged when it failed with an exception.</summary>
    public State resultState { get; protected set; }

    /// <summary>Hands the finished job back, on the main thread.</summary>
    public virtual void Dispatcher() => DispatchEventAsync(THREAD_JOB_COMPLETE, VarStore.CreateVarStore().AddObject(this));

    /// <summary>Runs the job on the thread that calls.</summary>
    public virtual void ThreadExecute(object? state)
    {
        isDone = false;
        try
        {
            resultState = Execute();
        }
        catch (Exception failure)
        {
            LogUtils.Error(failure.ToString());
        }
        isDone = true;
    }

    /// <summary>Does the work, away from the main thread.</summary>
    public abstract State Execute();

    /// <summary>Asked to end early; a job that cannot simply goes on.</summary>
    public virtual void Stop()
    {
    }
}
