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
    public static string? FindDownload(string fileName)
    {
        string root = Path.GetFullPath(AssetBundlePath), path = Path.GetFullPath(AssetBundlePath + fileName);
        string saves = Path.Combine(root, "cache");
        return path.StartsWith(root, StringComparison.Ordinal) && !path.StartsWith(saves + Path.DirectorySeparatorChar, StringComparison.OrdinalIgnoreCase) ? path : null;
    }
}
