namespace Velmora.BasicLib.Assets;

/// <summary>The open bundles, each for as long as some load needs it.</summary>
public static class BundleCache
{
    private static readonly Dictionary<string, BundleInfo> s_mAllBundleCachaeDic = [];
    private static readonly HashSet<string> s_mCommonResList = [];

    public static BundleInfo? GetBundleCache(string strFilePath) => s_mAllBundleCachaeDic.GetValueOrDefault(strFilePath);

    /// <summary>Takes a reference on a bundle and opens it, unless it is open already.</summary>
    public static BundleInfo RecordBundleCache(string strFilePath)
    {
        if (!s_mAllBundleCachaeDic.TryGetValue(strFilePath, out BundleInfo? info))
        {
            info = new BundleInfo(strFilePath);
            s_mAllBundleCachaeDic.Add(strFilePath, info);
        }
        info.referenceCount++;
        if (!info.IsBundleReady())
        {
            info.bundle = BundleLoad.LoadAB(strFilePath);
        }
        return info;
    }

    /// <summary>Returns what one load took: a reference on the bundle and on each that it needs. The last one closes a bundle.</summary>
    /// <param name="isUnload">Whether what was loaded from a bundle ends with it.</param>
    public static void UnloadBundle(string? fileName, bool isUnload)
    {
        if (string.IsNullOrEmpty(fileName))
        {
            return;
        }
        if (!s_mAllBundleCachaeDic.TryGetValue(fileName, out BundleInfo? info))
        {
            LogUtils.Error("AssetSystem remove bundle failed, can not find bundle,assetPath=", fileName);
        }
        else if (!info.IsBundleReady() || !IsCommonRes(fileName))
        {
            foreach (string need in BundleHelper.GetBundleDependencies(fileName))
            {
                Release(need, isUnload);
            }
            Release(fileName, isUnload);
        }
    }

    /// <summary>Keeps a bundle open for good, with all that it needs, once something was loaded from it.</summary>
    public static void AddComCacheRes(string comName) => s_mCommonResList.Add(comName);

    public static void ClearComCacheRes() => s_mCommonResList.Clear();

    public static bool IsCommonRes(string strName) => s_mCommonResList.Contains(strName);

    private static void Release(string name, bool isUnload)
    {
        if (s_mAllBundleCachaeDic.TryGetValue(name, out BundleInfo? info) && --info.referenceCount <= 0)
        {
            s_mAllBundleCachaeDic.Remove(name);
            if (info.bundle != null)
            {
                info.bundle.Unload(isUnload);
            }
        }
    }
}
