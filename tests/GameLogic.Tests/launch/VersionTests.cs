using Velmora.BasicLib.Download;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class VersionTests
{
    [Theory]
    [InlineData("0.0.0", "1.0.0", "1.0.0", "")]
    [InlineData("0.0.0", "1.0.5", "1.0.3", "")]
    [InlineData("0.0.0", "1.0.0", "1.0.6", "0.0.0")]
    [InlineData("1.0.4", "1.0.0", "1.0.6", "1.0.5 1.0.6")]
    [InlineData("1.0.3", "1.0.0", "1.0.6", "0.0.0")]
    [InlineData("1.0.5", "1.0.6", "1.0.6", "")]
    [InlineData("1.0.7", "1.0.0", "1.0.6", "")]
    public void What_is_missing_is_installed_as_whatever_is_smaller(string local, string packaged, string newest, string expected)
    {
        using HeadlessHost host = new();
        List<VersionBaseData> entries = [Entry("0.0.0", 700), Entry("1.0.4", 300), Entry("1.0.5", 300), Entry("1.0.6", 400)];
        List<VersionBaseData> chosen = ReadWriteHotfix.Choose(Version.Parse(newest), entries, Version.Parse(local), Version.Parse(packaged));
        Assert.Equal(expected, string.Join(' ', chosen.Select(static entry => entry.version)));

        static VersionBaseData Entry(string version, long size) => new(Version.Parse(version), new DownloadBaseData($"version/{version}.xml"), size, $"patch/{version}");
    }

    [Theory]
    [InlineData("version=1.0.12\n", "1.0.12")]
    [InlineData("\uFEFFversion=1.0.12", "1.0.12")]
    [InlineData("version=1.0.3|2", null)]
    [InlineData("version=", null)]
    [InlineData("", null)]
    public void A_record_names_a_version_or_none(string text, string? expected)
    {
        string path = Path.GetTempFileName();
        File.WriteAllText(path, text);
        Assert.Equal(expected, LoadDownRecordFile.Read(path)?.ToString());
        File.Delete(path);
        Assert.Null(LoadDownRecordFile.Read(path));
    }

    [Fact]
    public void The_records_of_versions_are_deleted_last_and_the_saves_never()
    {
        using HeadlessHost host = new();
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        string[] files = ["AssetBundles", "down_version.text", "down_version.text.next", "resources/a.velpack", "zebra", "cache/save"];
        foreach (string file in files)
        {
            string path = ProjectPath.GetAssetbundletPath(file);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, "");
        }
        List<string?> deleted = [];
        using ManualResetEventSlim isOver = new();
        using FileSystemWatcher watcher = new(ProjectPath.AssetBundlePath);
        watcher.Deleted += (_, file) =>
        {
            deleted.Add(file.Name);
            if (file.Name == "down_version.text.next")
            {
                isOver.Set();
            }
        };
        watcher.EnableRaisingEvents = true;
        DownLoadConfig.DelectDir();
        isOver.Wait();
        Assert.Equal(["AssetBundles", "resources", "zebra", "down_version.text", "down_version.text.next"], deleted);
        Assert.True(File.Exists(ProjectPath.GetAssetbundletPath("cache/save")));
    }
}
