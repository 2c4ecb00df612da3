using System.Collections.Concurrent;

namespace Velmora.Engine.Tests;

/// <summary>What the engine's log says while this lives. Lines come from any thread.</summary>
internal sealed class LogLines : IDisposable
{
    private readonly ConcurrentQueue<string> _lines = new();

    public LogLines() => Log.Written += Keep;

    /// <summary>The lines so far that are no mere information; asking takes them out.</summary>
    public string[] Take()
    {
        List<string> taken = [];
        while (_lines.TryDequeue(out string? line))
        {
            taken.Add(line);
        }
        return [.. taken];
    }

    public void Dispose() => Log.Written -= Keep;

    private void Keep(LogLevel level, string line)
    {
        if (level != LogLevel.Info)
        {
            _lines.Enqueue(line);
        }
    }
}
