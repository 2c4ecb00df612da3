namespace Velmora.Engine.Tests;

/// <summary>What the engine's log says while this lives.</summary>
internal sealed class LogLines : IDisposable
{
    private readonly List<string> _lines = [];

    public LogLines() => Log.Written += Keep;

    /// <summary>The lines so far that are no mere information; asking takes them out.</summary>
    public string[] Take()
    {
        string[] lines = [.. _lines];
        _lines.Clear();
        return lines;
    }

    public void Dispose() => Log.Written -= Keep;

    private void Keep(LogLevel level, string line)
    {
        if (level != LogLevel.Info)
        {
            _lines.Add(line);
        }
    }
}
