namespace Velmora.Engine;

/// <summary>A line of a content file, or all of it as line 0, to be named when something there is wrong.</summary>
public readonly record struct ContentPlace(string File, int Line)
{
    /// <summary>Tells the log what is wrong here. The content check reads it there and names the source.</summary>
    public void Report(string text) => Log.Error(Line == 0 ? $"{File}: {text}" : $"{File}({Line}): {text}");
}
