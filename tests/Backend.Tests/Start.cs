using System.Diagnostics;
using Launch;
using Velmora.BasicLib.Download;

namespace Velmora.Backend.Tests;

/// <summary>What the player comes to know of an update.</summary>
public enum Happening
{
    Nothing,

    /// <summary>The game can start.</summary>
    Ready,

    /// <summary>The server cannot be reached; try again?</summary>
    Offline,

    /// <summary>Files do not arrive; try again, or go on without them?</summary>
    Failed,

    /// <summary>There is nothing whole to start; try again?</summary>
    Unusable,
}

/// <summary>A start of the game, as far as the update goes. The player always agrees to a download.</summary>
internal sealed class Start : IDisposable
{
    private static readonly TimeSpan s_longest = TimeSpan.FromMinutes(5);

    private readonly HeadlessHost _host;
    private readonly DownNodeManager _update;
    private Happening _last;

    public Start(Publisher publisher, string home) : this(publisher.Packaged, publisher.Server.Address, home)
    {
    }

    public Start(string packaged, string server, string home)
    {
        _host = new HeadlessHost(realTime: true, home);
        Log.Written += (level, text) => Complaints.AddRange(level == LogLevel.Error ? [text] : []);
        Resources.Folder = packaged;
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        DownloadManager.pauseAfterFailure = 0.01;
        WebRequest.LongestSilence = WebRequest.LongestTransfer = WebClientEx.timeout = WebClientEx.longestStall = s_longest;
        _update = new DownNodeManager();
        _update.AddEventListener(DownNodeManager.DOWNLOAD_START, question =>
        {
            WebClientEx.timeout = WebClientEx.longestStall = PackPatience;
            ((Action)question.GetVar(3)!.GetDelegate()!)();
        });
        _update.AddEventListener(DownNodeManager.DOWNLOAD_RECONNECT, question => Remember(Happening.Offline, question));
        _update.AddEventListener(DownNodeManager.DOWNLOAD_FAILED, question => Remember(question.GetDelegate(2) is null ? Happening.Unusable : Happening.Failed, question));
        _update.AddEventListener(DownNodeManager.DOWNLOAD_FINISHEND, _ => _last = Happening.Ready);
        _update.CheckFirstInstall("1.0.0");
        _update.Start(server + "/res");
    }

    /// <summary>How long the game waits for a pack that does not come. A busy machine may take any time for all that does.</summary>
    public TimeSpan PackPatience { get; init; } = s_longest;

    /// <summary>How long the game waits for a whole document, from the second one on.</summary>
    public TimeSpan DocumentPatience { init => WebRequest.LongestTransfer = value; }

    /// <summary>The errors in the game's log.</summary>
    public List<string> Complaints { get; } = [];

    public Action Retry { get; private set; } = static () => { };

    public Action Skip { get; private set; } = static () => { };

    /// <summary>Runs the game until the player has to know something.</summary>
    public Happening Next()
    {
        _last = Happening.Nothing;
        RunUntil(() => _last != Happening.Nothing);
        return _last;
    }

    /// <summary>The text that the game finds under a key, once it can start.</summary>
    public string Read(string key)
    {
        (BundleHelper.KeyValue, BundleHelper.IVValue) = (BuildSettings.Get("ListKey"), BuildSettings.Get("ListVector"));
        bool isRead = false;
        BundleHelper.LoadResourceConfig(() => isRead = true);
        RunUntil(() => isRead);
        return AssetSystem.Ins.LoadAsset<TextAsset>(key)!.Text;
    }

    public void Dispose()
    {
        _update.Destroy();
        _host.Dispose();
    }

    private void RunUntil(Func<bool> condition)
    {
        for (Stopwatch time = Stopwatch.StartNew(); !condition() && time.Elapsed < s_longest;)
        {
            _host.Step();
            System.Threading.Thread.Sleep(1);
        }
    }

    private void Remember(Happening happening, VarStore question)
    {
        _last = happening;
        Retry = (Action)question.GetDelegate(1)!;
        Skip = question.GetCount() > 2 ? (Action)question.GetDelegate(2)! : Skip;
    }
}
