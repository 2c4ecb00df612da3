using System.Globalization;
using Launch.Lua;
using Velmora.BasicLib.Download;

namespace Launch;

/// <summary>Brings the game's content up to date, and asks the player whatever has to be decided meanwhile.</summary>
[StepType(typeof(PackageUpdate), 0, Guide.MsgBoxType.Ok, share = 8f)]
public class PackageUpdate : GuideStep
{
    /// <summary>Downloads below so many bytes need no question.</summary>
    private const float SMALL = 5120f;

    /// <summary>So many megabytes stay free on the disk.</summary>
    private const int SPARE_SPACE = 300;

    /// <summary>With fewer free megabytes, a failed download is explained by the full disk.</summary>
    private const int NO_SPACE = 20;

    /// <summary>The part of the progress bar that belongs to the download; the rest is for unpacking.</summary>
    private const float DOWNLOAD_SHARE = 0.8f;

    private readonly DownNodeManager m_downMgr = new();

    private static GuideBackPanel backPanel => Guide.Ins.backPanel;

    public override void Start()
    {
        UmengServiceManager.Instance.Collect(UmengColloct.GAME_ASSET_UPDATE_START);
        m_downMgr.AddEventListener(DownNodeManager.DOWNLOAD_START, StartDownLoadABHandler);
        m_downMgr.AddEventListener(DownNodeManager.DOWNLOAD_PROGRESS, DownLoadABProgressHandler);
        m_downMgr.AddEventListener(DownNodeManager.DOWNLOAD_RECONNECT, DownLoadReconnectHandler);
        m_downMgr.AddEventListener(DownNodeManager.DOWNLOAD_FAILED, DownLoadABErrorHandler);
        m_downMgr.AddEventListener(DownNodeManager.DOWNLOAD_UNCOMPRESS, UnCompressHandler);
        m_downMgr.AddEventListener(DownNodeManager.DOWNLOAD_FINISHEND, OnNoDownLoadAssetsAndEnterGame);
        m_downMgr.CheckFirstInstall(Config.InstallationVersion ?? "");
        ReTry();
    }

    public override void ReTry() => m_downMgr.Start(Config.GetABCdnPath(bDomainAddress: true));

    public override string ToError() => "PackageUpdate Error ";

    public override string ToMessage() => "";

    public override void Destroy()
    {
        base.Destroy();
        m_downMgr.Destroy();
    }

    private void StartDownLoadABHandler(VarStore varStore)
    {
        float bytes = varStore.GetFloat(2);
        Action download = (Action)varStore.GetDelegate(3)!;
        double size = Math.Round(ToMegabytes(bytes), 2);
        if (bytes < SMALL)
        {
            OnYesDownLoadAssets();
        }
        else if (size >= SdkHelper.Ins.Internal.GetRestSDCardSpace() - SPARE_SPACE)
        {
            Ask(Guide.MsgBoxType.Ok, Word("promptisdownloadassetsARM"), App.Quit);
        }
        else
        {
            switch (SdkHelper.Ins.Internal.GetNetworkType())
            {
                case 1:
                    OnYesDownLoadAssets();
                    break;
                case 0:
                    Ask(Guide.MsgBoxType.Retry, Word("CantConnectToHost"), OnYesDownLoadAssets);
                    break;
                default:
                    Ask(Guide.MsgBoxType.OkCannel, Format("promptisdownloadassets", size), OnYesDownLoadAssets);
                    break;
            }
        }

        void OnYesDownLoadAssets()
        {
            LogUtils.Log("=== 确认更新资源 ===");
            backPanel.ShowInfo(Word("UpdateRemoteConfig"));
            download();
        }
    }

    private void DownLoadABProgressHandler(VarStore varStore)
    {
        long total = varStore.GetInt64(3), downloaded = varStore.GetInt64(4);
        if (downloaded == 0)
        {
            return;
        }
        float speed = varStore.GetInt64(5) / 1024f;
        (string word, speed) = speed >= 1024f ? ("DownLoadInfo", speed / 1024f) : ("DownLoadInfoKB", speed);
        backPanel.ShowInfo(Format(word, GetSubFloat(speed), GetSubFloat(ToMegabytes(downloaded)), GetSubFloat(ToMegabytes(total))));
        backPanel.SetRate(DOWNLOAD_SHARE * downloaded / Math.Max(total, 1));
    }

    private void UnCompressHandler(VarStore varStore)
    {
        float rate = (float)varStore.GetInt64() / varStore.GetInt64();
        backPanel.ShowInfo($"{Word("UnZip")} ( {(int)(rate * 100)}% )");
        backPanel.SetRate(Maths.Lerp(DOWNLOAD_SHARE, 1f, rate));
    }

    private void DownLoadReconnectHandler(VarStore varStore)
    {
        LogUtils.Log("=====下载断线重连===");
        Ask(Guide.MsgBoxType.Retry, Word("CantConnectToHost"), (Action)varStore.GetDelegate(1)!);
    }

    private void DownLoadABErrorHandler(VarStore varStore)
    {
        LogUtils.Log("=== 更新失败 ===");
        Action retry = (Action)varStore.GetDelegate(1)!;
        Action? skip = (Action?)varStore.GetDelegate(2);
        string word = SdkHelper.Ins.Internal.GetRestSDCardSpace() < NO_SPACE ? "promptisdownloadassetsARM" : skip is null ? "UpdateUnfinished" : "RemoteResDownloadFailed";
        Ask(Guide.MsgBoxType.Retry, Word(word), retry, skip);
    }

    private void OnNoDownLoadAssetsAndEnterGame(VarStore varStore)
    {
        UmengServiceManager.Instance.Collect(UmengColloct.GAME_ASSET_UPDATE_END);
        Finish();
    }

    /// <summary>Without an action for "no", declining ends the game.</summary>
    private static void Ask(Guide.MsgBoxType type, string text, Action yes, Action? no = null) =>
        Guide.Ins.messageBox.ShowMBox((int)type, text, yes, no ?? App.Quit);

    private static string Word(string key) => LaunchInfo.GetUdpateLangage(key);

    private static string Format(string key, params object[] values) => string.Format(CultureInfo.InvariantCulture, Word(key), values);

    private static string GetSubFloat(float value) => value.ToString("#0.00", CultureInfo.InvariantCulture);

    private static float ToMegabytes(float bytes) => bytes / 1024f / 1024f;
}
