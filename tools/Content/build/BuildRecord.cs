using Velmora.Engine;

namespace Velmora.Content;

/// <summary>What was built from what, kept beside the results. While it is open, no other build can run in the folder.</summary>
internal sealed class BuildRecord : IDisposable
{
    private readonly FileStream _file;

    public BuildRecord(string packagedFolder)
    {
        Directory.CreateDirectory(packagedFolder);
        _file = OpenAlone(Path.Combine(packagedFolder, Resources.BuildRecord));
        using StreamReader reader = new(_file, leaveOpen: true);
        while (reader.ReadLine() is { } line)
        {
            // A build that was killed may have left a line cut off.
            if (line.Split('\t') is [string key, string stamp, string inputs, string outputs, "."])
            {
                Entries[key] = new Entry(stamp, List(inputs), List(outputs));
            }
        }

        static string[] List(string paths) => paths.Split('|', StringSplitOptions.RemoveEmptyEntries);
    }

    /// <param name="Stamp">The digest of all inputs and of the code that used them; empty after a mistake.</param>
    public sealed record Entry(string Stamp, IReadOnlyCollection<string> Inputs, IReadOnlyCollection<string> Outputs);

    public SortedDictionary<string, Entry> Entries { get; } = new(StringComparer.Ordinal);

    public void Save()
    {
        _file.SetLength(0);
        using StreamWriter writer = new(_file, leaveOpen: true);
        foreach ((string key, Entry entry) in Entries)
        {
            writer.Write($"{key}\t{entry.Stamp}\t{string.Join('|', entry.Inputs)}\t{string.Join('|', entry.Outputs)}\t.\n");
        }
    }

    public void Dispose() => _file.Dispose();

    private static FileStream OpenAlone(string path)
    {
        while (true)
        {
            try
            {
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (File.Exists(path))
            {
                Thread.Sleep(50);
            }
        }
    }
}
