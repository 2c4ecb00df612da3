using System.Numerics;

namespace GameLogic.Data;

/// <summary>Assets by the short names of the Assets table. A name that is not there is logged and gives null; callbacks do not run.</summary>
public class AssetHelper : Singler<AssetHelper>, ISingler, IDestroy
{
    private readonly AssetSystem m_system = AssetSystem.Ins;
    private readonly Dictionary<string, string> m_assetPaths = [];

    public void OnInit()
    {
        AssetsSerializer? table = SerializerManager.Ins.GetSerializer<AssetsSerializer>();
        foreach (AssetsInfo asset in table == null ? [] : table.assets)
        {
            m_assetPaths.TryAdd(asset.name, asset.path);
        }
    }

    public void Destroy()
    {
    }

    /// <summary>The asset's key, or an empty text.</summary>
    public string GetPath(string assetId) => TryGetPath(assetId, "LoadAsset", out string path) ? path : "";

    public EngineObject? LoadAsset(string assetId, bool isResident = false, VarStore? varStore = null) =>
        TryGetPath(assetId, "LoadAsset", out string path) ? m_system.LoadAsset(path, isResident, varStore) : null;

    public T? LoadAsset<T>(string assetId, bool isResident = false, VarStore? varStore = null) where T : class =>
        TryGetPath(assetId, "LoadAsset<T>", out string path) ? m_system.LoadAsset<T>(path, isResident, varStore) : null;

    public Sprite[]? LoadAllSpriteAsset(string assetId, VarStore? varStore = null) =>
        TryGetPath(assetId, "LoadAllSpriteAsset", out string path) ? m_system.LoadAllSpriteAsset(path, varStore) : null;

    public T[]? LoadAllAsset<T>(string assetId, bool isResident = false, VarStore? varStore = null) where T : class =>
        TryGetPath(assetId, "LoadAllAsset", out string path) ? m_system.LoadAllAsset<T>(path, isResident, varStore) : null;

    public void LoadAssetAsync(string assetId, bool isResident, AssetCallback callback, VarStore? varStore = null)
    {
        if (TryGetPath(assetId, "LoadAssetAsync", out string path))
        {
            m_system.LoadAssetAsync(path, isResident, callback, varStore);
        }
    }

    public void LoadAssetAsync<T>(string assetId, bool isResident, AssetCallback callback, VarStore? varStore = null) where T : EngineObject
    {
        if (TryGetPath(assetId, "LoadAssetAsync<T>", out string path))
        {
            m_system.LoadAssetAsync<T>(path, isResident, callback, varStore);
        }
    }

    /// <summary>Tells how far the load is; null when the asset was there already.</summary>
    public AsyncOperation? LoadAssetAsyncProgress(string assetId, AssetCallback callback, VarStore? varStore, out AsyncType asyncType)
    {
        asyncType = default;
        return TryGetPath(assetId, "LoadAssetAsync<T>", out string path) ? m_system.LoadAssetAsyncProgress(path, callback, varStore, ref asyncType) : null;
    }

    // What follows takes keys and objects, no short names.

    public Shader? LoadShader(string shaderName) => m_system.LoadShader(shaderName);

    public SceneChange? LoadScene(string sceneName) => m_system.LoadScene(sceneName);

    public void UnloadScene(string sceneName) => m_system.UnloadScene(sceneName);

    public void LoadResidentAssets(List<string> assetList) => m_system.LoadResidentAssets(assetList);

    public void UnloadUnusedAssets(bool includeResident) => m_system.UnloadUnusedAssets(includeResident);

    public void UnloadAssetAll(bool includeResident) => m_system.UnloadAssetAll(includeResident);

    /// <summary>
    /// Releases one request, unless a change of scene has released all of them. Whoever keeps an asset for longer keeps this record, too:
    /// by then its path may have another one, which counts the requests of others.
    /// </summary>
    internal static void Release(AssetInfo? request)
    {
        if (request is not null)
        {
            BundleAssetCache.UnloadAsset(request);
        }
    }

    public void UnloadAsset(string path) => m_system.UnloadAsset(path);

    public void UnloadAsset(EngineObject asset) => m_system.UnloadAsset(asset);

    public SceneObject Instantiate(SceneObject oPrefab, Transform? parent = null) => SceneObject.Instantiate(oPrefab, parent);

    /// <summary>A copy in this place, or null after a warning.</summary>
    public SceneObject? Instantiate(SceneObject oPrefab, Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        try
        {
            return SceneObject.Instantiate(oPrefab, position, rotation, parent);
        }
        catch (Exception failure)
        {
            LogUtils.Warning("AssetHelper::Instantiate = ", failure.Message, " oPrefab = ", oPrefab == null ? "" : oPrefab.Name);
            return null;
        }
    }

    public void Destroy(EngineObject target) => EngineObject.Destroy(target);

    public void DestroyImmediate(EngineObject target) => EngineObject.DestroyNow(target);

    private bool TryGetPath(string assetId, string operation, out string path)
    {
        bool isKnown = m_assetPaths.TryGetValue(assetId, out string? found);
        path = found ?? "";
        if (!isKnown)
        {
            LogUtils.Error("AssetHelper::", operation, " not found , assetId = ", assetId);
        }
        return isKnown;
    }
}
