using System.Diagnostics;
using System.Text;
using Velmora.BasicLib.Download;
using Xunit;

namespace Velmora.GameLogic.Tests;

public sealed class PackTests : IDisposable
{
    private static readonly byte[] s_content = Encoding.UTF8.GetBytes(string.Concat(Enumerable.Repeat("Much in the world is like the rest of it. ", 50)));

    private readonly HeadlessHost _host = new();
    private readonly LibraryLog _log = new();
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-packs-").FullName + "/";

    public void Dispose()
    {
        _host.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Compressed_bytes_begin_with_their_settings_and_size()
    {
        using MemoryStream large = new();
        ZipUtils.Zip(new MemoryStream(s_content), large);
        byte[] small = ZipUtils.CompressBytesLZMA(s_content), size = BitConverter.GetBytes((long)s_content.Length);
        Assert.Equal([0x5D, 0, 0, 0x20, 0, .. size], large.ToArray()[..13]);
        Assert.Equal([0x5D, 0, 0, 0x02, 0, .. size], small[..13]);
        Assert.Equal(s_content, ZipUtils.DecompressBytesLZMA(large.ToArray()));
        Assert.Equal(s_content, ZipUtils.DecompressBytesLZMA(small));
        Assert.Empty(ZipUtils.DecompressBytesLZMA(ZipUtils.CompressBytesLZMA([])));
    }

    [Fact]
    public void Other_programs_read_and_write_the_same()
    {
        File.WriteAllBytes(_folder + "plain", s_content);
        ZipUtils.CompressionFileLZMA(_folder + "plain", _folder + "ours.lzma");
        using Process shell = Process.Start(new ProcessStartInfo("sh", ["-c", "xz -dk ours.lzma && xz --format=lzma -c plain > theirs.lzma"]) { WorkingDirectory = _folder })!;
        shell.WaitForExit();
        Assert.SkipUnless(shell.ExitCode != 127, "There is no xz here.");
        ZipUtils.DecompressFileLZMA(_folder + "new/back", _folder + "theirs.lzma");
        Assert.Equal(s_content, File.ReadAllBytes(_folder + "ours"));
        Assert.Equal(s_content, File.ReadAllBytes(_folder + "new/back"));
        ZipUtils.DecompressFileLZMA(_folder, "new/back", ZipUtils.CompressBytesLZMA([1, 2]));
        Assert.Equal([1, 2], File.ReadAllBytes(_folder + "new/back"));
    }

    [Theory]
    [InlineData(4, "input .lzma is too short")]
    [InlineData(10, "Can't Read 1")]
    [InlineData(13, "damaged")]
    [InlineData(40, "damaged")]
    public void What_is_cut_off_is_refused(int length, string fault)
    {
        byte[] whole = ZipUtils.CompressBytesLZMA(s_content);
        Assert.Contains(fault, Assert.Throws<InvalidDataException>(() => ZipUtils.DecompressBytesLZMA(whole[..length])).Message);
    }

    [Fact]
    public void Packs_give_their_files_back_in_the_place_of_old_ones()
    {
        Directory.CreateDirectory(_folder + "a");
        string source = _folder + @"a\main.velpack";
        File.WriteAllBytes(source, s_content);
        using MemoryStream zipped = new(), plain = new();
        ZipUtils.MultiZip([source], new BinaryWriter(zipped));
        PackRecords.Write(new BinaryWriter(plain), "ui/first.velpack", [1]);
        PackRecords.Write(new BinaryWriter(plain), @"ui\second.velpack", [2, 3]);
        File.WriteAllBytes(_folder + "plain.pack", plain.ToArray());

        string target = _folder + "target/";
        Directory.CreateDirectory(target);
        File.WriteAllText(target + "main.velpack", "old");
        ZipUtils.DecompressFilesLZMA(target, zipped.ToArray());
        ZipUtils.SplitFiles(_folder + "plain.pack", target);
        Assert.Equal(s_content, File.ReadAllBytes(target + "main.velpack"));
        Assert.Equal([1], File.ReadAllBytes(target + "ui/first.velpack"));
        Assert.Equal([2, 3], File.ReadAllBytes(target + "ui/second.velpack"));
        Assert.Empty(_log.Take());

        File.WriteAllBytes(_folder + "plain.pack", plain.ToArray()[..^1]);
        ZipUtils.SplitFiles(_folder + "plain.pack", target);
        Assert.Contains("is cut off", Assert.Single(_log.Take()));
    }

    [Theory]
    [InlineData("bundle", true)]
    [InlineData("ui/bundle", true)]
    [InlineData("cached/bundle", true)]
    [InlineData("/etc/bundle", true)]
    [InlineData("../bundle", false)]
    [InlineData("ui/../../bundle", false)]
    [InlineData(@"..\bundle", false)]
    [InlineData("..", false)]
    [InlineData("", false)]
    [InlineData("cache", false)]
    [InlineData("cache/save", false)]
    [InlineData("ui/../cache/save", false)]
    public void Names_lead_neither_out_of_the_folder_nor_to_the_saves(string name, bool isAllowed)
    {
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        string? path = ProjectPath.FindDownload(name);
        Assert.Equal(isAllowed, path is not null);
        Assert.StartsWith(Path.GetFullPath(ProjectPath.AssetBundlePath), path ?? ProjectPath.AssetBundlePath);
    }
}
