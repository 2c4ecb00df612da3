namespace Velmora.Engine;

/// <summary>File and line for error messages about content; line 0 is the whole file.</summary>
public readonly record struct ContentPlace(string File, int Line)
{
    /// <summary>Logs an error with this place. The content check reads the log and names the source file.</summary>
    public void Report(string text) => Log.Error(Line == 0 ? $"{File}: {text}" : $"{File}({Line}): {text}");
}
