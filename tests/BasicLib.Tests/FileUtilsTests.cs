using Xunit;

namespace Velmora.BasicLib.Tests;

public class FileUtilsTests
{
    [Fact]
    public void Files_are_copied_read_and_deleted()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        string root = Folders.Persistent;
        string source = $"{root}/a/source.txt";
        string copy = $"{root}/b/c/copy.txt";
        FileUtils.CreateDirectory(source);
        File.WriteAllText(source, "text");
        FileUtils.CopyFile(source, copy, overwrite: false);
        FileUtils.CopyFile(source, copy, overwrite: false);
        Assert.Equal("text", FileUtils.ReadAllText(copy));
        Assert.Empty(log.Take());

        FileUtils.CopyFile($"{root}/missing", copy, overwrite: true);
        Assert.Equal($"Error: UtilTools::CopyFile => file not found. source = {root}/missing", Assert.Single(log.Take()));
        Assert.Equal("", FileUtils.ReadAllText(copy));
        Assert.Equal((true, false), (FileUtils.DeleteAsset(source), FileUtils.DeleteAsset(source)));

        FileUtils.DeleteDirectory($"{root}/b");
        FileUtils.DeleteDirectory($"{root}/b");
        Assert.False(Directory.Exists($"{root}/b"));
        Assert.Empty(log.Take());
    }

    [Fact]
    public void Digests_of_files_have_32_digits_and_names_of_saves_may_have_fewer()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        string path = $"{Folders.Persistent}/file";
        FileUtils.CreateDirectory(path);
        File.WriteAllText(path, "a");
        const string digest = "0CC175B9C0F1B6A831C399E269772661";
        Assert.Equal([digest, digest, digest], [FileUtils.GetMd5(path), FileUtils.GetMd5Exists(path), FileUtils.GetMd5("a"u8.ToArray())]);
        Assert.Equal("CC175B9C0F1B6A831C399E269772661", FileUtils.GetStringMd5("a"));
        Assert.Equal("31E848235B1021217A4261F52619D496", FileUtils.GetStringMd5("SkillStorage1001"));

        Assert.Equal("", FileUtils.GetMd5Exists(path + "x"));
        Assert.Empty(log.Take());
        Assert.Equal("", FileUtils.GetMd5(path + "x"));
        Assert.StartsWith($"Error: UtilTools::GetMd5 directory =>{path}x exception = ", Assert.Single(log.Take()));
    }
}
