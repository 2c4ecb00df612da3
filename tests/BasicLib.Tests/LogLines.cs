namespace Velmora.BasicLib.Tests;

/// <summary>What the library has logged since this was made, as "level: text".</summary>
internal sealed class LogLines
{
    private readonly List<string> _lines = [];

    public LogLines() => Log.Written += (level, text) => _lines.Add($"{level}: {text.Split("] ", 3)[^1]}");

    /// <summary>The lines since the last call. Closes the log file, if there is one.</summary>
    public string[] Take()
    {
        LogUtils.Clear();
        string[] taken = [.. _lines];
        _lines.Clear();
        return taken;
    }
}
