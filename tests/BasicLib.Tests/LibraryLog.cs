using System.Collections.Concurrent;

namespace Velmora.BasicLib.Tests;

/// <summary>What the library has logged since this was made, as "level: text". Lines come from any thread.</summary>
internal sealed class LibraryLog
{
    private readonly ConcurrentQueue<string> _lines = new();

    public LibraryLog() => Log.Written += (level, text) => _lines.Enqueue($"{level}: {text.Split("] ", 3)[^1]}");

    /// <summary>The lines since the last call. Closes the log file, if there is one.</summary>
    public string[] Take()
    {
        LogUtils.Clear();
        List<string> taken = [];
        while (_lines.TryDequeue(out string? line))
        {
            taken.Add(line);
        }
        return [.. taken];
    }
}
