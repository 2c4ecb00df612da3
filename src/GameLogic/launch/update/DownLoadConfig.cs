namespace Velmora.BasicLib.Download;

/// <summary>Where the files of updates lie, here and on the server.</summary>
public static class DownLoadConfig
{
    /// <summary>The file that names a version: the one that is installed, and the one that came with the program.</summary>
    public const string DOWNVERSION = "down_version.text";

    /// <summary>The list of all versions, on the server.</summary>
    public const string VERSIONNAME = "version/version.cfg";

    /// <summary>The list of the installed bundles.</summary>
    public const string HOTFIXFILENAME = "AssetBundles.xml";

    /// <summary>The server's address.</summary>
    public static string AmsUrl { get; set; } = "";

    /// <summary>Where updates are installed. The saves lie there as well.</summary>
    public static string HotFixDirPath => ProjectPath.AssetBundlePath;

    /// <summary>Where downloaded files wait until they are installed.</summary>
    public static string HotFixDirCombinPath => ProjectPath.GetAssetbundletPath("combine/");

    /// <summary>The folder of the failure log.</summary>
    public static string LocalDownPath => ProjectPath.GetAssetbundletPath("temp");

    /// <summary>
    /// Deletes all that was ever downloaded; the next start begins with what came with the program. The saves stay.
    /// The records of versions go last: as long as they are there, a deletion that was broken off is begun again.
    /// </summary>
    public static void DelectDir()
    {
        string[] entries = Directory.Exists(HotFixDirPath) ? Directory.GetFileSystemEntries(HotFixDirPath) : [];
        foreach (string entry in entries.OrderBy(static entry => Path.GetFileName(entry).StartsWith(DOWNVERSION, StringComparison.Ordinal)).ThenBy(static entry => entry, StringComparer.Ordinal))
        {
            if (ProjectPath.FindDownload(Path.GetFileName(entry)) is null)
            {
                continue;
            }
            if (Directory.Exists(entry))
            {
                FileUtils.DeleteDirectory(entry);
            }
            else
            {
                FileUtils.DeleteAsset(entry);
            }
        }
    }
}
