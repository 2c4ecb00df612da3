namespace Velmora.BasicLib.Assets;

// Every load takes a reference on the asset's bundle and on each that this one needs, in the manifest's order.
public static partial class BundleHelper
{
    private static readonly List<(string Key, string Bundle, AssetRequest Request, OnLoadCallBack? Callback)> s_mABRequestInfoList = [];

    /// <summary>Receives an asset, null when it could not be loaded, and its key.</summary>
    public delegate void OnLoadCallBack(EngineObject? o, string strOrignFileName);

    /// <summary>
    /// Loads an asset of the resource list that was recorded in <see cref="BundleAssetCache"/>, and calls back: inside the call, or, when it is
    /// asynchronous and nothing failed, in a later frame. False when the list does not have the asset.
    /// </summary>
    public static bool LoadAsset(string strFileName, OnLoadCallBack? lCallback, bool bAsync, LoadingInfo? loadInfo = null)
    {
        if (CheckAssetVaild(strFileName, lCallback) is not { } info)
        {
            return false;
        }
        Bundle? bundle = OpenBundles(strFileName, info.aBName);
        if (bundle == null)
        {
            lCallback?.Invoke(null, strFileName);
        }
        else if (bAsync)
        {
            AssetRequest request = bundle.LoadAsync(info.assetName);
            s_mABRequestInfoList.Add((strFileName, info.aBName, request, lCallback));
            loadInfo?.resReq = request;
        }
        else
        {
            EngineObject? asset = Store(strFileName, info.aBName, bundle.Load(info.assetName));
            lCallback?.Invoke(asset, strFileName);
        }
        return true;
    }

    /// <summary>The list's line for an asset that can be loaded. Otherwise null, after the callback was told.</summary>
    public static AssetBundleInfo? CheckAssetVaild(string strFileName, OnLoadCallBack? lCallback)
    {
        if (!IsContainAsset(strFileName))
        {
            LogUtils.Warning("A::mABManifest is null or mResABInfoDic not has this path!", strFileName);
        }
        else if (!s_mABManifest!.HasHash(s_mResABInfoDic[strFileName].aBName))
        {
            LogUtils.Warning("A::hash is null!", strFileName);
        }
        else
        {
            return s_mResABInfoDic[strFileName];
        }
        lCallback?.Invoke(null, strFileName);
        return null;
    }

    /// <summary>Opens the bundles of a scene and gives the path by which the engine loads it; null when there is none. <see cref="UnloadScene"/> returns the references.</summary>
    public static string? LoadScene(string sceneName)
    {
        if (CheckAssetVaild(sceneName, null) is not { } info)
        {
            return null;
        }
        Bundle? bundle = OpenBundles(sceneName, info.aBName);
        if (bundle == null)
        {
            return null;
        }
        string? path = bundle.ScenePaths.LastOrDefault(path => path.Contains(sceneName));
        if (path is null)
        {
            UnloadScene(sceneName);
        }
        return path;
    }

    /// <summary>Returns the references of a scene's load. What the scene uses stays.</summary>
    public static void UnloadScene(string sceneName) => BundleCache.UnloadBundle(GetBundlePath(sceneName), isUnload: false);

    /// <summary>Hands over what has arrived since the last frame.</summary>
    internal static void Update()
    {
        for (int i = s_mABRequestInfoList.Count - 1; i >= 0; i--)
        {
            (string key, string bundle, AssetRequest request, OnLoadCallBack? callback) = s_mABRequestInfoList[i];
            if (request.IsDone)
            {
                s_mABRequestInfoList.RemoveAt(i);
                EngineObject? asset = Store(key, bundle, request.Asset);
                callback?.Invoke(asset, key);
            }
        }
    }

    /// <summary>The open bundle; null when it cannot be opened, and then all references are back.</summary>
    private static Bundle? OpenBundles(string key, string name)
    {
        foreach (string need in GetBundleDependencies(name))
        {
            if (!BundleCache.RecordBundleCache(need).IsBundleReady())
            {
                LogUtils.Error("A::LoadAsset 加载依赖资源失败strFileName：", key, "     strDepend:", need);
            }
        }
        Bundle? bundle = BundleCache.RecordBundleCache(name).bundle;
        if (bundle == null)
        {
            LogUtils.Warning("LoadAssetObject mMainAB is null");
            BundleCache.UnloadBundle(name, isUnload: true);
        }
        return bundle;
    }

    /// <summary>Stores what a load has brought. The asset keeps the references of one load; those of a second one, or of one that brought nothing, go back now.</summary>
    private static EngineObject? Store(string key, string bundle, EngineObject? asset)
    {
        AssetInfo? info = BundleAssetCache.SetAsset(key, asset);
        if (asset == null || info is not { bundlePath: null })
        {
            BundleCache.UnloadBundle(bundle, isUnload: true);
        }
        else
        {
            info.bundlePath = bundle;
        }
        if (info is not null && info.IsRelease())
        {
            // All requests were released meanwhile.
            BundleAssetCache.UnloadAsset(info);
        }
        return asset;
    }
}
