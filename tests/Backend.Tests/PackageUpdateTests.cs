using System.Diagnostics;
using GameLogic.Data;
using Launch;
using Launch.Lua;
using Velmora.BasicLib.Download;
using Xunit;

namespace Velmora.Backend.Tests;

public sealed class PackageUpdateTests : IDisposable
{
    private readonly Publisher _publisher = new();
    private readonly HeadlessHost _host;
    private readonly List<string> _seen = [];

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
    }

    public void Dispose()
    {
        _host.Dispose();
        _publisher.Dispose();
    }

    [Fact]
    public void The_player_sees_how_far_it_is_and_decides_about_files_that_do_not_arrive()
    {
        _publisher.Spoil("patch/1.0.1-full/1.pack", Fault.NotFound);
        PackageUpdate step = new();
        bool isFinished = false;
        step.AddEventListener(GuideQueue.GuideStep_Finished, _ => isFinished = true);
        step.Start();

        GuideMessageBox box = Guide.Ins.messageBox;
        RunUntil(() => box.content.Content.StartsWith("Some files did not arrive.", StringComparison.Ordinal));
        _publisher.Mend();
        box.btnSure.Clicked.Raise();
        RunUntil(() => isFinished);
        step.Destroy();
        Assert.False(box.SceneObject.ActiveSelf);
        Assert.Equal("Starting the download...", _seen[0]);
        Assert.Contains(_seen, static text => text.StartsWith("Downloading ", StringComparison.Ordinal) && text.EndsWith(" of 0.12 MB", StringComparison.Ordinal));
        Assert.Equal("Unpacking ( 100% )", _seen[^1]);
    }

    private void RunUntil(Func<bool> condition)
    {
        Stopwatch time = Stopwatch.StartNew();
        do
        {
            Assert.True(time.Elapsed < TimeSpan.FromSeconds(20), _seen.LastOrDefault());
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
