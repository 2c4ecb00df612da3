using Velmora.Engine;
using Xunit;

namespace Velmora.Content.Tests;

/// <summary>Sources and their packaged form in folders of their own.</summary>
internal sealed class Workshop : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("velmora-content-");

    public string Sources => Path.Combine(_folder.FullName, "content");

    public string Packaged => Path.Combine(_folder.FullName, "packaged");

    public void Write(string source, string text)
    {
        string path = Path.Combine(Sources, source);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    public void Delete(string source) => File.Delete(Path.Combine(Sources, source));

    /// <summary>Builds and gives the lines that the build wrote; the game then finds what was built.</summary>
    public string[] Build(params Builder[] builders)
    {
        StringWriter output = new();
        bool isGood = new ContentBuild(Sources, Packaged, builders.Length > 0 ? builders : Builders.All).Run(output);
        Resources.Folder = Packaged;
        string[] lines = output.ToString().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries);
        Assert.Equal(isGood, !Array.Exists(lines, line => line.Contains(": error ")));
        return lines;
    }

    public void Dispose() => _folder.Delete(recursive: true);
}
