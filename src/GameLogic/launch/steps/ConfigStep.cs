namespace Launch;

/// <summary>A step that fetches a document of the update server.</summary>
public abstract class ConfigStep : GuideStep
{
    private WebLoader? m_loader;

    /// <summary>Where the document is. Asked for anew at each attempt.</summary>
    protected abstract string url { get; }

    /// <summary>Where all documents for this version of the game are.</summary>
    protected static string address =>
        LaunchInfo.GetResServerPath(domain: !Define.IsEditor && !Define.IsWindow && !Define.IsMac);

    public override void Start()
    {
        Guide.Ins.backPanel.ShowInfo(LaunchInfo.GetUdpateLangage("GameInit"));
        ReTry();
    }

    public override void ReTry()
    {
        m_loader = ObjectPoolEx<WebLoader>.Get();
        m_loader.AddEventListener(LoaderEvent.PROGRESS_EVENT_COMPLETE, OnComplete);
        m_loader.AddEventListener(LoaderEvent.PROGRESS_EVENT_ERROR, OnError);
        m_loader.Load(url);
        m_loader.Start();
    }

    public override string ToError() => $"{GetType().Name} Error Address => {url}";

    /// <summary>Takes the document in; false when it is of no use.</summary>
    protected abstract bool Read(string text);

    private void OnComplete(VarStore varStore)
    {
        bool isRead = m_loader!.data is WebRequest answer && Read(answer.Text);
        ObjectPoolEx<WebLoader>.Release(m_loader);
        Finish(isRead);
    }

    private void OnError(VarStore varStore)
    {
        ObjectPoolEx<WebLoader>.Release(m_loader!);
        // The next attempt may wait for a silent server until it times out; say meanwhile that it is under way.
        Guide.Ins.backPanel.ShowInfo(LaunchInfo.GetUdpateLangage("GameInitAgain"));
        Finish(isGood: false);
    }
}
