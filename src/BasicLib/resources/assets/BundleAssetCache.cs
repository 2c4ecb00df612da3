namespace Velmora.BasicLib.Assets;

/// <summary>Every asset that has been asked for, and how often.</summary>
public static class BundleAssetCache
{
    private static readonly Dictionary<string, AssetInfo> s_assetMapper = [];

    /// <summary>Counts a request. Once a request wants the asset resident, it stays so.</summary>
    public static AssetInfo RecordAsset(string assetPath, bool isResident)
    {
        if (!s_assetMapper.TryGetValue(assetPath, out AssetInfo? info))
        {
            info = new AssetInfo(assetPath);
            s_assetMapper.Add(assetPath, info);
        }
        info.referenceCount++;
        info.isResident |= isResident;
        return info;
    }

    /// <summary>Stores what a load has brought; null when nobody has asked for it.</summary>
    public static AssetInfo? SetAsset(string assetPath, EngineObject? asset)
    {
        if (!s_assetMapper.TryGetValue(assetPath, out AssetInfo? info))
        {
            LogUtils.Error("AssetSystem set asset failed, can not find asset cache,assetPath=", assetPath);
            return null;
        }
        if (info.IsAssetReady() && info.assetObject != asset)
        {
            LogUtils.Error("BundleAssetCache::SetAsset asset again => ", assetPath);
        }
        info.assetObject = asset;
        return info;
    }

    public static AssetInfo? GetAsset(string assetPath) => s_assetMapper.GetValueOrDefault(assetPath);

    /// <summary>Takes back one request.</summary>
    public static void UnloadAsset(string assetPath)
    {
        if (string.IsNullOrEmpty(assetPath))
        {
            return;
        }
        if (s_assetMapper.TryGetValue(assetPath, out AssetInfo? info))
        {
            UnloadAsset(info);
        }
        else
        {
            LogUtils.Error("AssetSystem remove asset failed, can not find asset,assetPath=", assetPath);
        }
    }

    /// <summary>Takes back one request of an asset, known by itself or by a component of it.</summary>
    public static void UnloadAsset(EngineObject? asset)
    {
        if (asset == null)
        {
            LogUtils.Error("AssetSystem unload asset failed, asset is null.");
            return;
        }
        EngineObject whole = asset is Component component ? component.SceneObject : asset;
        if (s_assetMapper.Values.FirstOrDefault(info => info.assetObject == whole) is { } info)
        {
            UnloadAsset(info);
        }
    }

    /// <summary>
    /// Takes back one request. The last one takes the asset along, or leaves that to the end of the load under way. A request that was
    /// given up with all others takes nothing from those that came later.
    /// </summary>
    public static void UnloadAsset(AssetInfo info)
    {
        if (info.isResident || GetAsset(info.assetPath) != info)
        {
            return;
        }
        info.referenceCount = Math.Max(info.referenceCount - 1, 0);
        if (info.IsRelease() && info.IsAssetReady())
        {
            Remove(info);
        }
    }

    /// <summary>Gives up every asset that is there, whoever still uses it.</summary>
    public static void UnloadAssetAll(bool includeResident)
    {
        foreach (AssetInfo info in s_assetMapper.Values.Where(info => info.IsAssetReady() && (includeResident || !info.isResident)).ToArray())
        {
            Remove(info);
        }
    }

    private static void Remove(AssetInfo info)
    {
        if (info.bundlePath is not null)
        {
            // The memory is free before others let the bundle end.
            Resources.LetGo(info.assetObject!);
            BundleCache.UnloadBundle(info.bundlePath, isUnload: true);
        }
        s_assetMapper.Remove(info.assetPath);
    }
}
