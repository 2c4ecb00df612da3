namespace Velmora.BasicLib.Task;

/// <summary>Runs queued tasks once their frame has come, in the order in which they were started.</summary>
public class TaskManager : Singler<TaskManager>, ISingler, IUpdate
{
    private readonly List<DelayTask> m_taskList = [];

    public virtual void OnInit()
    {
    }

    /// <summary>A task of the class, due in as many frames from now. It runs only when it is started.</summary>
    public static T Create<T>(int targetFrame, long taskUid) where T : DelayTask
    {
        T task = (T)Singler<TypesPool<DelayTask>>.Ins.Get(typeof(T));
        task.targetFrame = Time.FrameCount + targetFrame;
        task.taskUid = taskUid;
        return task;
    }

    public static T Create<T>(long taskUid) where T : DelayTask => Create<T>(1, taskUid);

    /// <summary>Queues the task; false when the same work waits already.</summary>
    public bool Add(DelayTask task)
    {
        if (m_taskList.Contains(task))
        {
            return false;
        }
        m_taskList.Add(task);
        UpdateManager.Ins.Add(this);
        return true;
    }

    /// <summary>Forgets all tasks, waiting and pooled.</summary>
    public void Clear()
    {
        m_taskList.Clear();
        Singler<TypesPool<DelayTask>>.Ins.Clear();
    }

    public virtual void Update()
    {
        FrameUpdate();
        if (m_taskList.Count == 0)
        {
            UpdateManager.Ins.Remove(this);
        }
    }

    private void FrameUpdate()
    {
        int frameCount = Time.FrameCount;
        for (int i = 0; i < m_taskList.Count;)
        {
            DelayTask task = m_taskList[i];
            if (frameCount < task.targetFrame)
            {
                i++;
                continue;
            }
            Execute(task);
            // A task may have cleared the list; then this one must not return to the pool.
            if (i < m_taskList.Count && ReferenceEquals(m_taskList[i], task))
            {
                m_taskList.RemoveAt(i);
                Singler<TypesPool<DelayTask>>.Ins.Recycle(task);
            }
        }
    }

    private static void Execute(DelayTask task)
    {
        try
        {
            task.Execute();
        }
        catch (Exception failure)
        {
            LogUtils.Error("TaskManager::FrameUpdate failed!  StackTrace:", failure.StackTrace, "  Message:", failure.Message);
        }
    }
}

public static class TaskManagerExtends
{
    /// <summary>Queues the task; when the same work waits already, this one goes back to its pool.</summary>
    public static void Start(this DelayTask task)
    {
        if (!TaskManager.Ins.Add(task))
        {
            Singler<TypesPool<DelayTask>>.Ins.Recycle(task);
        }
    }
}
