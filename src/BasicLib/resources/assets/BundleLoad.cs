namespace Velmora.BasicLib.Assets;

/// <summary>Finds and opens bundle files.</summary>
public static class BundleLoad
{
    /// <summary>Whether downloaded files are passed over, because their list cannot be used.</summary>
    internal static bool IsPackagedOnly { get; set; }

    /// <summary>The path of a file that may have been downloaded: then that one counts, else the packaged one, be it there or not.</summary>
    public static string Locate(string fileName, bool isPackagedOnly)
    {
        string downloaded = ProjectPath.GetAssetbundletPath(fileName);
        return !isPackagedOnly && File.Exists(downloaded) ? downloaded : ProjectPath.GetStreamAssetPath(fileName);
    }

    /// <summary>Opens the bundle with this name; null when there is none that can be opened.</summary>
    public static Bundle? LoadAB(string bundleName) => LoadBundle(Locate(bundleName, IsPackagedOnly));

    /// <summary>Opens a bundle file. It begins with a pad, whose length is the code of the ninth letter from the end of the path.</summary>
    public static Bundle? LoadBundle(string? path) => path is { Length: > 9 } ? Bundle.Open(path, path[^9]) : null;
}
