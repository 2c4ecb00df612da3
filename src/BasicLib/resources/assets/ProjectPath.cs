namespace Velmora.BasicLib.Defines;

/// <summary>The two folders in which bundles lie. Both end in "/".</summary>
public static class ProjectPath
{
    /// <summary>What was downloaded, and the saves in "cache/".</summary>
    public static string AssetBundlePath { get; private set; } = "";

    /// <summary>What came with the program.</summary>
    public static string StreamingAssetPath { get; private set; } = "";

    public static void Init(bool isEditor, Define.Platform platform)
    {
        AssetBundlePath = isEditor || platform == Define.Platform.WINDOWS ? $"{Folders.Data}/../AssetBundle/" : $"{Folders.Persistent}/AssetBundle/";
        StreamingAssetPath = $"{Folders.Streaming}/";
        try
        {
            Directory.CreateDirectory(AssetBundlePath);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LogUtils.Error("PathDefine::Init IOException=> ", failure.Message);
        }
        LogUtils.Log("PathDefine::Init  AssetBundlePath=> ", AssetBundlePath, " StreamingAssetPath => ", StreamingAssetPath);
    }

    public static string GetAssetbundletPath(string fileName) => AssetBundlePath + fileName;

    public static string GetStreamAssetPath(string fileName) => StreamingAssetPath + fileName;

    /// <summary>Where a downloaded file belongs; null for a name that leads out of the folder or to the saves.</summary>
    public static string? FindDownload(string fileName) => FindBelow(AssetBundlePath, fileName);

    /// <summary>The path of a file below a folder, when the name comes from somewhere else; null for one that leads out of the folder or to the saves.</summary>
    public static string? FindBelow(string folder, string fileName)
    {
        string path = Path.GetFullPath(Path.Join(folder, fileName.Replace('\\', '/')));
        return Way(folder, path) is not ("." or "..") && Way($"{AssetBundlePath}cache", path) == ".." ? path : null;

        // Where the way from the folder to the path begins: ".." leads out of it, "." nowhere.
        static string Way(string folder, string path) => Path.GetRelativePath(folder, path).Split(Path.DirectorySeparatorChar)[0];
    }
}
