namespace Velmora.BasicLib.Loader;

/// <summary>Fetches one thing and tells how it goes, with exactly one <see cref="LoaderEvent"/> of completion or error for each start.</summary>
public abstract class BaseLoader : EventDispatcher, ILoader, IPool, IUpdate
{
    /// <summary>The engine's part of the work, from which the progress is read.</summary>
    protected AsyncOperation? m_async;

    private VarStore? m_varStore;

    public virtual object? data => null;

    /// <summary>What to fetch.</summary>
    public virtual string assetPath { get; private set; } = "";

    /// <summary>A payload that came with the path and belongs to the loader.</summary>
    public virtual VarStore? varStore => m_varStore;

    /// <summary>Progress events go from 0 to this; a queue sets the loader's share of the whole.</summary>
    public virtual float weight { get; set; } = 1f;

    public virtual void Load(string url) => assetPath = url;

    public virtual void Load(string url, VarStore? varStore)
    {
        Load(url);
        m_varStore = varStore;
    }

    public abstract void Start();

    public virtual void UnLoad()
    {
        m_async = null;
        UpdateManager.Ins.Remove(this);
    }

    /// <summary>Tells the progress once a frame, for as long as the work goes on and somebody listens.</summary>
    public virtual void Update()
    {
        if (m_async is not { IsDone: false } || !HasEventListener(LoaderEvent.PROGRESS_EVENT_PROGRESS))
        {
            UpdateManager.Ins.Remove(this);
            return;
        }
        DispatchProgress(m_async.Progress);
    }

    public override void Destroy()
    {
        UnLoad();
        base.Destroy();
    }

    public virtual void Instance()
    {
    }

    public virtual void Allocate()
    {
    }

    public virtual void Recycle()
    {
        RemoveEventListeners();
        UnLoad();
        m_varStore?.Destroy();
        m_varStore = null;
    }

    /// <summary>Tells that the work is done.</summary>
    protected void DispatchComplete()
    {
        DispatchProgress(1f);
        DispatchEvent(LoaderEvent.PROGRESS_EVENT_COMPLETE, VarStore.CreateVarStore().AddObject(this));
    }

    /// <summary>Tells that the work has failed.</summary>
    protected void DispatchError() =>
        DispatchEvent(LoaderEvent.PROGRESS_EVENT_ERROR, VarStore.CreateVarStore().AddObject(this).AddString(assetPath));

    private void DispatchProgress(float progress) =>
        DispatchEvent(LoaderEvent.PROGRESS_EVENT_PROGRESS, VarStore.CreateVarStore().AddFloat(progress * weight).AddObject(this));
}
