namespace Launch.Lua;

/// <summary>Writes the game's errors to a file on this computer, with what was going on at the time.</summary>
internal static class CrashReporter
{
    /// <summary>An error that comes back in every frame must not fill the disk.</summary>
    private const int MostReports = 100;

    private static readonly ReportFile s_file = new("errors.log");
    private static readonly Dictionary<string, string> s_scene = [];
    private static int s_count;

    /// <param name="appId">The number under which the game's makers collect their reports.</param>
    public static void Begin(string appId, bool isDebug) =>
        s_file.Write($"Velmora {App.Version} ({appId}{(isDebug ? ", debug" : "")}) on {Device.SystemVersion}");

    public static void Report(string name, string message, string stackTrace)
    {
        if (Interlocked.Increment(ref s_count) <= MostReports)
        {
            string scene;
            lock (s_scene)
            {
                scene = string.Concat(s_scene.Select(static fact => $"{Environment.NewLine}  {fact.Key}: {fact.Value}"));
            }
            s_file.Write($"{name} {message}{scene}{Environment.NewLine}{stackTrace}");
        }
    }

    /// <summary>Adds a fact to all later reports.</summary>
    public static void AddSceneData(string key, string value)
    {
        lock (s_scene)
        {
            s_scene[key] = value;
        }
    }
}
