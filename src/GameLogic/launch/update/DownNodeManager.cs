namespace Velmora.BasicLib.Download;

/// <summary>
/// Brings the bundles up to date: one node after the other does its part. What the player should see or decide comes
/// as an event, whose payload begins with an <see cref="ELaunchMsgBoxType"/>.
/// </summary>
public class DownNodeManager : EventDispatcher
{
    /// <summary>May the download begin? Number of files, their size as a float, and an action that begins it.</summary>
    public const int DOWNLOAD_START = 1000;

    /// <summary>Number of files, and how many of the present version have come; then as 64-bit integers the size of all, what has come of it, and how much comes in a second.</summary>
    public const int DOWNLOAD_PROGRESS = 1001;

    /// <summary>The server cannot be reached. An action that goes on trying.</summary>
    public const int DOWNLOAD_RECONNECT = 1002;

    /// <summary>Files do not arrive. An action that tries again, and one that goes on without them; null when the game cannot start like this.</summary>
    public const int DOWNLOAD_FAILED = 1003;

    /// <summary>How many bytes of packs have been installed, and how many there are, as 64-bit integers and without a type.</summary>
    public const int DOWNLOAD_UNCOMPRESS = 1004;

    /// <summary>The game can start.</summary>
    public const int DOWNLOAD_FINISHEND = 1005;

    private LauncherNodeBase[] m_listNode = [];

    public DownNodeManager() => downloads = new DownloadManager(records);

    /// <summary>How far the last update is.</summary>
    public static EDownState GetDownState { get; private set; }

    /// <summary>Updates always bring everything.</summary>
    public static EPackageType GetPackageType => EPackageType.fullbatch;

    internal LoadDownRecordFile records { get; } = new();

    internal DownloadManager downloads { get; }

    /// <summary>Which version of the program has started here last; "0" before the first.</summary>
    public static string GetClientVersion() => Preferences.GetString(App.Identifier, "0");

    /// <summary>Keeps which version of the program has started here. After "0" the next start forgets all downloads.</summary>
    public static void SetClientVersion(string installVersion) => Preferences.SetString(App.Identifier, installVersion);

    /// <summary>Whether another version of the program has started here last, or none.</summary>
    public static bool CheckClientVersion(string installVersion) => GetClientVersion() != installVersion;

    /// <summary>Forgets all downloads when the program has been installed anew since the last start, or when somebody asked for a repair.</summary>
    public void CheckFirstInstall(string installVersion)
    {
        bool isFirst = CheckClientVersion(installVersion);
        LogUtils.Log("====首次安装==OnFirstInstall=", isFirst.ToString());
        if (isFirst)
        {
            DownLoadConfig.DelectDir();
            SetClientVersion(installVersion);
        }
    }

    /// <summary>Begins the update from the server at this address.</summary>
    public void Start(string mAmsUrl)
    {
        DownLoadConfig.AmsUrl = mAmsUrl.TrimEnd('/');
        LuaStart();
    }

    /// <summary>Begins the update anew. What an earlier run was about to do is dropped.</summary>
    public void LuaStart()
    {
        Stop();
        GetDownState = EDownState.not;
        m_listNode =
        [
            new GameConfig(this), new RequestVer(this), new ReadWriteHotfix(this), new ContrastHotfix(this),
            new DownDiffFile(this), new Uncompress(this), new EndDownload(this),
        ];
        m_listNode[0].Begin();
    }

    public override void Destroy()
    {
        base.Destroy();
        Stop();
    }

    internal T Get<T>() where T : LauncherNodeBase => m_listNode.OfType<T>().Single();

    /// <summary>Begins what follows the node. A node of an earlier run has nothing that follows.</summary>
    internal void NextNode(LauncherNodeBase node)
    {
        int next = Array.IndexOf(m_listNode, node) + 1;
        if (next > 0)
        {
            m_listNode[next].Begin();
        }
    }

    internal void Tell(int eventId, EDownState state, VarStore payload)
    {
        GetDownState = state;
        DispatchEvent(eventId, payload);
    }

    private void Stop()
    {
        m_listNode = [];
        downloads.Stop();
    }
}
