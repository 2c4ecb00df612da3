using System.Text;

namespace Velmora.BasicLib.Download;

/// <summary>
/// The records of updates: which version is installed, and which files did not arrive. While a version is being installed,
/// its record waits beside the old one. If the program ends in between, the next start sees that the bundles belong to no
/// version, and finishes the same update.
/// </summary>
public class LoadDownRecordFile
{
    private static string s_path => ProjectPath.GetAssetbundletPath(DownLoadConfig.DOWNVERSION);

    private static string s_nextPath => s_path + ".next";

    private static string s_failfilePath => DownLoadConfig.LocalDownPath + "/down_fail.txt";

    /// <summary>Whether any version was ever installed.</summary>
    public bool hasVersion => File.Exists(s_path);

    /// <summary>Whether an installation has begun and not ended, so that the bundles must not be used.</summary>
    public bool isUnfinished => File.Exists(s_nextPath);

    /// <summary>The version that a record names; none when there is no record or it cannot be read.</summary>
    public static Version? Read(string path) =>
        Version.TryParse(FileUtils.ReadAllText(path).Split('=', StringSplitOptions.RemoveEmptyEntries).ElementAtOrDefault(1)?.Trim(), out Version? version) ? version : null;

    /// <summary>From now on the bundles belong to no version. False when that cannot be written down: then nothing may be installed.</summary>
    public bool BeginInstall(Version version) => Try(() => SafeFile.Write(s_nextPath, Encoding.UTF8.GetBytes($"version={version}\n")));

    /// <summary>Ends the installation: from now on the bundles are those of the new version. The list of files that did not arrive is deleted.</summary>
    public void SetVersionData() => Try(() =>
    {
        SafeFile.Move(s_nextPath, s_path);
        FileUtils.DeleteDirectory(DownLoadConfig.LocalDownPath);
    });

    /// <summary>Writes down that a file did not arrive.</summary>
    public void SetFailData(string url, string md5, string message) => Try(() =>
    {
        Directory.CreateDirectory(DownLoadConfig.LocalDownPath);
        File.AppendAllText(s_failfilePath, $"{url}|{md5}|{message}\n");
    });

    private static bool Try(Action write)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LogUtils.Error("LoadDownRecordFile::SetVersionData ", failure.Message);
            return false;
        }
    }
}
