namespace GameLogic.Client;

/// <summary>A scene in which the hero is. It loads behind the loading screen, and he vanishes before it is left.</summary>
public abstract class HeroSceneService : BaseService
{
    protected const float SHOW_SECONDS = 0.5f;

    private const float HIDE_SECONDS = 1f;

    [RowOf(typeof(SoundInfo))] private const int PORTAL_SOUND = 10118;

    private LoaderQueue? m_loaderQueue;

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        EndLoading();
        return true;
    }

    protected void BeginLoading()
    {
        m_loaderQueue = new LoaderQueue();
        m_loaderQueue.AddEventListener(LoaderEvent.PROGRESS_EVENT_PROGRESS, OnProgressHandler);
        m_loaderQueue.AddEventListener(LoaderEvent.PROGRESS_EVENT_COMPLETE, OnCompleteHandler);
        AddLoaders(m_loaderQueue);
        m_loaderQueue.Start();
    }

    protected void EndLoading()
    {
        m_loaderQueue?.Destroy();
        m_loaderQueue = null;
    }

    /// <summary>An asset that has come with the scene; null when there is none of this kind.</summary>
    protected T? GetLoaded<T>(string asset) where T : EngineObject => m_loaderQueue?.GetCompleteLoader(API.Asset.GetPath(asset))?.data as T;

    /// <summary>Says what the scene needs, in the order in which it comes, with shares of the progress bar.</summary>
    protected abstract void AddLoaders(LoaderQueue queue);

    protected virtual void OnProgressHandler(VarStore varStore) => API.CommonUI.SetLoadProgress(varStore.GetFloat());

    /// <summary>All is loaded that could be.</summary>
    protected abstract void OnCompleteHandler(VarStore varStore);

    /// <summary>Lets the hero vanish and then enters another scene. The payload is that of <see cref="GameEventId.SCENE_SWITCH"/>, which takes it over.</summary>
    protected void LeaveFor(VarStore scene)
    {
        API.Sound.PlayOneShot(PORTAL_SOUND);
        UnitManager.Ins.HidePlayer(HIDE_SECONDS, () =>
        {
            // The request may come twice. Once this scene has closed, nothing would remove another loading screen.
            if (status == ServiceBaseManager.RUNNING)
            {
                API.CommonUI.StartLoading();
            }
            API.GameEvent.Send(GameEventId.SCENE_SWITCH, scene);
        });
    }
}
