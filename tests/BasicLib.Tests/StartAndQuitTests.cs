using Xunit;

namespace Velmora.BasicLib.Tests;

public class StartAndQuitTests
{
    [Theory]
    [InlineData(false, Define.Platform.ANDROID, "IsAndroid IsMobile IsMobile_Android")]
    [InlineData(true, Define.Platform.ANDROID, "IsAndroid IsEditor")]
    [InlineData(false, Define.Platform.IOS, "IsIphone IsMobile Is_Mobile_Iphone")]
    [InlineData(false, Define.Platform.WINDOWS, "IsWindow")]
    [InlineData(false, Define.Platform.MAC, "IsMac")]
    public void The_platform_decides_the_flags(bool isEditor, Define.Platform platform, string flags)
    {
        using HeadlessHost host = new();
        Define.Init(isEditor, platform, isLogEnable: false);
        LogUtils.Clear();
        Assert.Equal(flags, string.Join(" ", typeof(Define).GetProperties().Where(flag => flag.GetValue(null) is true).Select(flag => flag.Name).Order(StringComparer.Ordinal)));
        Assert.Equal((platform, Environment.CurrentManagedThreadId, Device.Id), (Define.GetPlatform, Define.MainThreadId, Define.DeviceId));
    }

    [Fact]
    public void The_log_file_holds_the_whole_run()
    {
        string home = Directory.CreateTempSubdirectory().FullName;
        using (HeadlessHost host = new(home: home))
        {
            Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
            host.Step();
            for (int i = 0; i < 100; i++)
            {
                LogUtils.Log("burst ", i.ToString());
            }
        }
        // What ends the game may be told when all else has gone.
        LogUtils.Error("The game cannot go on");
        LogUtils.Clear();
        string[] lines = [.. File.ReadAllLines($"{home}/System.Log").Select(line => line.Split("] ", 3)[^1])];
        Directory.Delete(home, recursive: true);
        Assert.StartsWith("Define::Init version = 1.0.0.0 system = ", lines[0]);
        Assert.Equal($"PathDefine::Init  AssetBundlePath=> {home}/AssetBundle/ StreamingAssetPath => {Folders.Streaming}/", lines[1]);
        Assert.Equal(["RemoteLog Status : false", .. Enumerable.Range(0, 100).Select(i => $"burst {i}"), "AppManager::OnApplicationQuit", "The game cannot go on"], lines[2..]);
    }

    [Fact]
    public void A_log_that_cannot_be_opened_stops_nothing()
    {
        string home = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText($"{home}/file", "");
        using HeadlessHost host = new(home: $"{home}/file");
        LibraryLog log = new();
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        LogUtils.Log("still here");
        Assert.EndsWith("still here", log.Take()[^1]);
        Directory.Delete(home, recursive: true);
    }
}
