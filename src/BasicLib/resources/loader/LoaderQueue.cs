namespace Velmora.BasicLib.Loader;

/// <summary>Runs loaders one after another and tells their common progress. One that fails is logged, and the next one runs.</summary>
public class LoaderQueue : EventDispatcher
{
    private readonly List<BaseLoader> m_queue = [];
    private readonly Dictionary<string, BaseLoader> m_queueComplete = [];
    private BaseLoader? m_running;
    private bool m_isLoad;
    private float m_progress;
    private float m_totalWeight;

    /// <summary>How many loaders wait for their turn.</summary>
    public int count => m_queue.Count;

    /// <param name="load">The loader to append.</param>
    /// <param name="weight">Its share of the progress, against those of the others.</param>
    public void Add(BaseLoader load, float weight)
    {
        if (m_queue.Contains(load))
        {
            LogUtils.Error("readly have Load as well");
            return;
        }
        m_totalWeight += weight;
        load.weight = weight;
        m_queue.Add(load);
    }

    public T Add<T>(string path, float weight, VarStore? varStore = null) where T : BaseLoader, new()
    {
        T load = new();
        load.Load(path, varStore);
        Add(load, weight);
        return load;
    }

    /// <summary>Begins with the first loader. An empty queue is complete at once, and takes no other start before <see cref="Clear"/>.</summary>
    public void Start()
    {
        if (m_isLoad)
        {
            return;
        }
        m_isLoad = true;
        if (m_queue.Count == 0)
        {
            DispatchEvent(LoaderEvent.PROGRESS_EVENT_COMPLETE, null);
            return;
        }
        m_running = m_queue[0];
        m_queue.RemoveAt(0);
        m_running.weight /= m_totalWeight;
        m_running.AddEventListener(LoaderEvent.PROGRESS_EVENT_COMPLETE, OnComplete);
        m_running.AddEventListener(LoaderEvent.PROGRESS_EVENT_PROGRESS, OnProgress);
        m_running.AddEventListener(LoaderEvent.PROGRESS_EVENT_ERROR, OnError);
        m_running.Start();
    }

    /// <summary>The loader that has finished with this path, well or not; of several the first.</summary>
    public BaseLoader? GetCompleteLoader(string assetPath) => m_queueComplete.GetValueOrDefault(assetPath);

    /// <summary>Destroys the loaders that wait and forgets the others. The running one goes on without events.</summary>
    public void Clear()
    {
        LeaveRunning();
        m_isLoad = false;
        m_progress = m_totalWeight = 0f;
        foreach (BaseLoader load in m_queue)
        {
            load.Destroy();
        }
        m_queue.Clear();
        m_queueComplete.Clear();
    }

    public override void Destroy()
    {
        Clear();
        base.Destroy();
    }

    private void OnProgress(VarStore? varStore)
    {
        if (varStore?.GetFloat() is { } progress && varStore.GetObject() == m_running)
        {
            DispatchEvent(LoaderEvent.PROGRESS_EVENT_PROGRESS, VarStore.CreateVarStore().AddFloat(MathF.Min(1f, m_progress + progress)).AddObject(m_running));
        }
    }

    private void OnComplete(VarStore? varStore)
    {
        if (varStore is null)
        {
            LogUtils.Warning("LoaderQueue::OnComplete store is null.");
        }
        // A handler of the same event may have cleared the queue.
        else if (varStore.GetObject() == m_running)
        {
            m_progress += m_running!.weight;
            Next();
        }
    }

    private void OnError(VarStore? varStore)
    {
        if (m_running is not null && (varStore is null || varStore.GetObject() == m_running))
        {
            LogUtils.Warning("LoaderQueue::OnError => ", m_running.ToString(), " Path = ", m_running.assetPath);
            Next();
        }
    }

    private void Next()
    {
        m_queueComplete.TryAdd(m_running!.assetPath, m_running);
        LeaveRunning();
        m_isLoad = false;
        if (m_queue.Count == 0)
        {
            DispatchEvent(LoaderEvent.PROGRESS_EVENT_COMPLETE, null);
        }
        else
        {
            Start();
        }
    }

    private void LeaveRunning()
    {
        m_running?.RemoveEventListener(LoaderEvent.PROGRESS_EVENT_PROGRESS, OnProgress);
        m_running?.RemoveEventListener(LoaderEvent.PROGRESS_EVENT_ERROR, OnError);
        m_running?.RemoveEventListener(LoaderEvent.PROGRESS_EVENT_COMPLETE, OnComplete);
        m_running = null;
    }
}
