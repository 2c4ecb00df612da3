namespace Velmora.BasicLib.Assets;

/// <summary>
/// Gives the game its assets by key, from bundles or from the packaged content. Each request, failed ones too, is counted
/// and is to be released once. What fails is logged and gives null.
/// </summary>
public class AssetSystem : Singler<AssetSystem>, ISingler, IUpdate, IDestroy
{
    private readonly Dictionary<string, LoadingInfo> m_loadMapping = [];
    private readonly ResourceLoadAsync m_mLoadAsync = new();

    public virtual void OnInit() => UpdateManager.Ins.Add(this);

    public virtual void Update()
    {
        BundleHelper.Update();
        m_mLoadAsync.Update();
    }

    /// <summary>Ends the system. Pending requests get no callback.</summary>
    public virtual void Destroy()
    {
        UpdateManager.Ins.Remove(this);
        m_mLoadAsync.UnLoad();
        m_loadMapping.Clear();
    }

    /// <summary>The asset with this key, at once. A resident one is never unloaded by a release.</summary>
    public EngineObject? LoadAsset(string path, bool isResident = false, VarStore? varStore = null) =>
        Load<EngineObject>(path, isResident, "AssetSystem::LoadAsset not found ! FileName = ");

    /// <summary>The asset with this key, or the part of it that is a T: the component of a template, a sprite of a sheet.</summary>
    public T? LoadAsset<T>(string path, bool isResident = false, VarStore? varStore = null) where T : class =>
        Load<T>(path, isResident, "AssetSystem::LoadAsset<T> not found ! FileName = ");

    /// <summary>Calls back with the asset: inside the call when there is nothing to wait for, else in a later frame. Without a path nothing happens.</summary>
    public void LoadAssetAsync(string path, bool isResident, AssetCallback? callback, VarStore? varStore = null)
    {
        AsyncType asyncType = default;
        Request(path, isResident, callback, varStore, ref asyncType);
    }

    /// <summary>As the other form, with the part of the asset that is a T.</summary>
    public void LoadAssetAsync<T>(string path, bool isResident, AssetCallback callback, VarStore? varStore = null) where T : EngineObject =>
        LoadAssetAsync(path, isResident, (asset, key, payload) => callback(Resources.Part<T>(asset), key, payload), varStore);

    /// <summary>Loads as <see cref="LoadAssetAsync"/> does and tells how far it is; null when the callback has been called already, or there is no path.</summary>
    public AsyncOperation? LoadAssetAsyncProgress(string path, AssetCallback? callback, VarStore? varStore, ref AsyncType asyncType) =>
        Request(path, isResident: false, callback, varStore, ref asyncType);

    public void LoadResidentAssets(List<string>? assetList)
    {
        foreach (string path in assetList ?? [])
        {
            LoadAsset(path, isResident: true);
        }
    }

    /// <summary>All sprites of a sheet.</summary>
    public Sprite[]? LoadAllSpriteAsset(string path, VarStore? varStore = null)
    {
        SpriteSheet? sheet = HasName(path, "LoadAllAsset") ? LoadAsset<SpriteSheet>(path) : null;
        return sheet == null ? null : [.. sheet.Sprites];
    }

    /// <summary>Every T that the packaged asset or folder with this key holds, uncounted; null when the key is that of a bundle's asset.</summary>
    public T[]? LoadAllAsset<T>(string path, bool isResident = false, VarStore? varStore = null) where T : class =>
        HasName(path, "LoadAllAsset") && !BundleHelper.IsContainAsset(path) ? Resources.LoadAll<T>(path) : null;

    public Shader? LoadShader(string shaderName) => HasName(shaderName, "LoadAsset") ? Shader.Find(shaderName) : null;

    /// <summary>Begins to replace the current scene by the one with this key; null when its bundle does not have it.</summary>
    public SceneChange? LoadScene(string sceneName)
    {
        string? path = BundleHelper.IsContainAsset(sceneName) ? BundleHelper.LoadScene(sceneName) : $"Resources/{sceneName}";
        return path is null ? null : Scene.LoadAsync(path);
    }

    /// <summary>Closes the bundles that a scene came from, once it has begun.</summary>
    public void UnloadScene(string sceneName) => BundleHelper.UnloadScene(sceneName);

    /// <summary>Whether somebody has asked for the asset.</summary>
    public bool ContainsAsset(string strFileName) => BundleAssetCache.GetAsset(strFileName) is not null;

    /// <summary>Takes back one request.</summary>
    public void UnloadAsset(string strFileName) => BundleAssetCache.UnloadAsset(strFileName);

    public void UnloadAsset(EngineObject? asset) => BundleAssetCache.UnloadAsset(asset);

    /// <summary>Gives up every asset that is there, whoever still uses it.</summary>
    public void UnloadAssetAll(bool includeResident) => BundleAssetCache.UnloadAssetAll(includeResident);

    /// <summary>Gives up every asset that is there and frees the memory of those that nobody uses.</summary>
    public void UnloadUnusedAssets(bool includeResident)
    {
        UnloadAssetAll(includeResident);
        Resources.UnloadUnused();
    }

    private static bool HasName(string name, string operation)
    {
        if (string.IsNullOrEmpty(name))
        {
            LogUtils.Warning(operation, " fileName is empty!");
            return false;
        }
        return true;
    }

    private static T? Load<T>(string path, bool isResident, string complaint) where T : class
    {
        if (!HasName(path, "LoadAsset"))
        {
            return null;
        }
        AssetInfo info = BundleAssetCache.RecordAsset(path, isResident);
        if (!info.IsAssetReady())
        {
            if (BundleHelper.IsContainAsset(path))
            {
                BundleHelper.LoadAsset(path, null, bAsync: false);
            }
            else
            {
                BundleAssetCache.SetAsset(path, Resources.Load(path));
            }
        }
        T? wanted = Resources.Part<T>(info.assetObject);
        if (wanted is null)
        {
            LogUtils.Warning(complaint, path);
        }
        return wanted;
    }

    private AsyncOperation? Request(string path, bool isResident, AssetCallback? callback, VarStore? varStore, ref AsyncType asyncType)
    {
        if (string.IsNullOrEmpty(path))
        {
            return null;
        }
        AssetInfo info = BundleAssetCache.RecordAsset(path, isResident);
        if (info.IsAssetReady())
        {
            callback?.Invoke(info.assetObject, path, varStore!);
            return null;
        }
        if (!BundleHelper.IsContainAsset(path))
        {
            asyncType = AsyncType.Resourece;
            return m_mLoadAsync.Load(path, callback, varStore);
        }
        asyncType = AsyncType.AB;
        if (m_loadMapping.TryGetValue(path, out LoadingInfo? loading))
        {
            loading.Waiting.Add((callback, varStore));
        }
        else
        {
            loading = new LoadingInfo(path);
            loading.Waiting.Add((callback, varStore));
            m_loadMapping.Add(path, loading);
            BundleHelper.LoadAsset(path, OnAssetLoaded, bAsync: true, loading);
        }
        return loading.resReq;
    }

    private void OnAssetLoaded(EngineObject? oAsset, string strOrignFileName)
    {
        // Without a request left, all who waited have given up.
        if (!m_loadMapping.Remove(strOrignFileName, out LoadingInfo? loading) || BundleAssetCache.GetAsset(strOrignFileName) is not { referenceCount: > 0 })
        {
            return;
        }
        if (oAsset == null && Define.IsEditor)
        {
            LogUtils.Error("AssetSystem::OnAssetLoaded file = ", strOrignFileName, " asset is null.");
        }
        foreach ((AssetCallback? callback, VarStore? varStore) in loading.Waiting)
        {
            try
            {
                callback?.Invoke(oAsset, strOrignFileName, varStore!);
            }
            catch (Exception failure)
            {
                LogUtils.Error("Asset[", strOrignFileName, "]callback Error!", failure.ToString());
            }
        }
    }
}
