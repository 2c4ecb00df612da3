using System.Collections.Concurrent;
using System.Text;

namespace Velmora.Content;

/// <summary>One asset in the making: its sources, and what comes of them. A builder may use it from several threads.</summary>
public sealed class Work
{
    private readonly string _sourceFolder;
    private readonly string _packagedFolder;

    internal Work(string key, IReadOnlyList<string> sources, string sourceFolder, string packagedFolder)
    {
        (Key, Sources, _sourceFolder, _packagedFolder) = (key, sources, sourceFolder, packagedFolder);
        Inputs.UnionWith(sources);
    }

    public string Key { get; }

    /// <summary>The paths of the sources below content/, in alphabetical order.</summary>
    public IReadOnlyList<string> Sources { get; }

    internal SortedSet<string> Inputs { get; } = new(StringComparer.Ordinal);

    internal List<string> Outputs { get; } = [];

    internal ConcurrentBag<string> Mistakes { get; } = [];

    /// <summary>Whether there is such a source; when that changes, this is built again.</summary>
    public bool Has(string source)
    {
        Note(source);
        return File.Exists(Path.Combine(_sourceFolder, source));
    }

    /// <summary>Reads a source, be it one of these or one that they refer to; a change of it builds this again.</summary>
    public byte[] Read(string source)
    {
        Note(source);
        return File.ReadAllBytes(Path.Combine(_sourceFolder, source));
    }

    public string ReadText(string source) => Encoding.UTF8.GetString(Read(source)).TrimStart('\uFEFF');

    /// <summary>Packages a file: the key with an ending, as a rule.</summary>
    public void Write(string file, ReadOnlySpan<byte> bytes)
    {
        if (!Path.HasExtension(file))
        {
            throw new ArgumentException($"'{file}' has no ending, which says what kind of asset it is.");
        }
        WholeFile.Write(Path.Combine(_packagedFolder, file), bytes);
        lock (Outputs)
        {
            Outputs.Add(file);
        }
    }

    /// <summary>Says what is wrong in a source. The build fails, and goes on to find the other mistakes.</summary>
    public void Report(string source, int line, string text) => Mistakes.Add($"content/{source}({line}): error CONTENT: {text}");

    private void Note(string input)
    {
        lock (Inputs)
        {
            Inputs.Add(input);
        }
    }
}
