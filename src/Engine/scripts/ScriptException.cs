namespace Velmora.Engine;

/// <summary>A script that failed. The message begins with the script's name and line.</summary>
public sealed class ScriptException : Exception
{
    private const string Trace = "\nstack traceback:\n";

    private readonly string _trace;

    /// <param name="report">The message, followed by Lua's own stack trace when there is one.</param>
    internal ScriptException(string report, Exception? cause = null) : base(report.Split(Trace)[0], cause)
    {
        // Only the lines of scripts: what lies between them is ours.
        IEnumerable<string> calls = report[Message.Length..].Split('\n').Where(static line => line.Contains(": in ") && !line.Contains("[C]:") && !line.Contains("Prelude:"));
        _trace = string.Concat(calls.Select(static line => $"\n{line}"));
    }

    public override string ToString() => $"{Message}{_trace}\n{base.ToString()}";
}
