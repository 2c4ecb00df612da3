namespace Velmora.BasicLib.Loader;

/// <summary>Loads an asset. It takes one request, which the owner releases, unless the asset is there already.</summary>
public class ResLoader : BaseLoader
{
    protected AsyncType m_asyncType = AsyncType.Resourece;

    private int m_start;

    public ResLoader()
    {
    }

    public ResLoader(string assetpath) => Load(assetpath);

    public override object? data => BundleAssetCache.GetAsset(assetPath)?.assetObject;

    public override void Start()
    {
        if (BundleAssetCache.GetAsset(assetPath) is { } info && info.IsAssetReady())
        {
            DispatchComplete();
        }
        else
        {
            Request();
        }
    }

    public override void UnLoad()
    {
        m_start++;
        base.UnLoad();
    }

    public override void Update()
    {
        if (string.IsNullOrEmpty(assetPath))
        {
            ReportNoPath();
        }
        else
        {
            base.Update();
        }
    }

    /// <summary>Asks for the asset, which arrives in <see cref="LoadAsseCallBack"/>.</summary>
    protected void Request()
    {
        if (string.IsNullOrEmpty(assetPath))
        {
            ReportNoPath();
            return;
        }
        // An asset that arrives after the loader was stopped is ignored.
        int start = ++m_start;
        m_async = AssetSystem.Ins.LoadAssetAsyncProgress(assetPath, (asset, path, store) =>
        {
            if (start == m_start)
            {
                LoadAsseCallBack(asset, path, store);
            }
        }, null, ref m_asyncType);
        if (m_async is not null)
        {
            UpdateManager.Ins.Add(this);
        }
    }

    /// <summary>The asset has arrived, or null in its place.</summary>
    protected virtual void LoadAsseCallBack(EngineObject? oAsset, string strSerializerName, VarStore varStore)
    {
        m_async = null;
        UpdateManager.Ins.Remove(this);
        if (oAsset != null)
        {
            DispatchComplete();
        }
        else
        {
            DispatchError();
        }
    }

    private void ReportNoPath()
    {
        UpdateManager.Ins.Remove(this);
        LogUtils.Warning("ResLoader::Update async is null , assetPath = ", assetPath);
        DispatchError();
    }
}
