using System.Diagnostics;
using GameLogic.Data;
using Launch;
using Launch.Lua;
using Velmora.BasicLib.Download;
using Xunit;

namespace Velmora.Backend.Tests;

public sealed class PackageUpdateTests : IDisposable
{
    private static readonly TimeSpan s_longest = TimeSpan.FromMinutes(5);

    private readonly Publisher _publisher = new();
    private readonly HeadlessHost _host;
    private readonly List<string> _seen = [];
    private readonly PackageUpdate _step;
    private bool _isFinished;

    public PackageUpdateTests()
    {
        _publisher.Publish();
        _host = new HeadlessHost(realTime: true);
        // The launch shows the project's own panels and takes versions from this publisher.
        Resources.Give(PublisherKey.ASSET, new TextAsset(File.ReadAllText(Path.Combine(_publisher.Packaged, PublisherKey.ASSET + ".txt"))));
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        Preferences.SetInt(Language.LanguageKey, (int)Language.LanguageType.English);
        Language.Init(LocalDefine.Config);
        SdkHelper.Ins.Load();
        Config.SetUpdateGuideInfo($"""<Resources><Resource ID="AbsPath" Value="{_publisher.Server.Address}/res"/></Resources>""");
        DownloadManager.pauseAfterFailure = 0.01;
        WebRequest.LongestSilence = WebRequest.LongestTransfer = WebClientEx.timeout = WebClientEx.longestStall = s_longest;
        _step = new PackageUpdate();
    }

    public void Dispose()
    {
        _step.Destroy();
        _host.Dispose();
        _publisher.Dispose();
    }

    [Fact]
    public void The_player_sees_how_far_it_is_and_decides_about_files_that_do_not_arrive()
    {
        _publisher.Spoil("patch/1.0.1-full/1.pack", Fault.NotFound);
        Begin();
        RunUntil(() => Question.StartsWith("Some files did not arrive.", StringComparison.Ordinal));
        _publisher.Mend();
        Box.btnSure.Clicked.Raise();
        RunUntil(() => _isFinished);
        Assert.Equal("Starting the download...", _seen[0]);
        Assert.Contains(_seen, static text => text.StartsWith("Downloading ", StringComparison.Ordinal) && text.EndsWith(" of 0.12 MB", StringComparison.Ordinal));
        Assert.Equal("Unpacking ( 100% )", _seen[^1]);
    }

    [Theory]
    [InlineData(301, 1, "")]
    [InlineData(300, 1, "The update does not fit on your disk.")]
    [InlineData(301, 0, "The server cannot be reached.")]
    [InlineData(301, 2, "There is something new in Velmora.\nDownload 0.12 MB now")]
    public void Before_a_download_the_player_is_asked_only_what_has_to_be_decided(int freeMegabytes, int networkType, string question)
    {
        DesktopDevice.Operations[Register.Internal.GET_RESET_SDCARD_SPACE] = _ => freeMegabytes;
        DesktopDevice.Operations[Register.Internal.GET_NETWORK_TYPE] = _ => networkType;
        Begin();
        if (question.Length > 0)
        {
            RunUntil(() => Question.StartsWith(question, StringComparison.Ordinal));
            Assert.Empty(_publisher.Fetched);
            Box.btnSure.Clicked.Raise();
        }
        RunUntil(() => _isFinished || App.IsQuitting);
        Assert.Equal(freeMegabytes == 300, App.IsQuitting);
    }

    private static GuideMessageBox Box => Guide.Ins.messageBox;

    private static string Question => Box.SceneObject.ActiveSelf ? Box.content.Content : "";

    private void Begin()
    {
        _step.AddEventListener(GuideQueue.GuideStep_Finished, _ => _isFinished = true);
        _step.Start();
    }

    private void RunUntil(Func<bool> condition)
    {
        Stopwatch time = Stopwatch.StartNew();
        do
        {
            Assert.True(time.Elapsed < s_longest, _seen.LastOrDefault());
            _host.Step();
            Thread.Sleep(1);
            string text = Guide.Ins.backPanel.contentTxt.Content;
            if (text != "" && text != _seen.LastOrDefault())
            {
                _seen.Add(text);
            }
        }
        while (!condition());
        _host.Step();
    }
}
