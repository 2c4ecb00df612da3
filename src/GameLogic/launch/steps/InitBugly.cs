using Launch.Lua;

namespace Launch;

/// <summary>Has every error of the game reported to its makers.</summary>
public class InitBugly : Singler<InitBugly>, ISingler
{
    public static string BuglyAppIDForAndroid => BuildSettings.Get("CrashReports");

    public void OnInit()
    {
    }

    public void InitBuglySDK()
    {
        CrashReporter.Begin(BuglyAppIDForAndroid, Define.IsLogEnable);
        LogUtils.SetLogReportHandler(CrashReporter.Report);
    }

    /// <summary>Adds a fact to all later reports.</summary>
    public void OutputGameData(string key, string value) => CrashReporter.AddSceneData(key, value);
}
