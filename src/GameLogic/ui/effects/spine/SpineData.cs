namespace GameLogic.UI;

/// <summary>A loaded puppet, with a look of its own if it was given one. Whoever made it gives it up with <see cref="Destroy"/>.</summary>
public class SpineData
{
    private readonly AssetInfo? m_puppetRequest;
    private readonly AssetInfo? m_materialRequest;

    /// <param name="assetPath">The key of the puppet.</param>
    /// <param name="matpath">The key of a material; empty for the ordinary look.</param>
    public SpineData(string assetPath, string matpath)
    {
        AssetPath = assetPath;
        dataAsset = AssetSystem.Ins.LoadAsset<Puppet>(KeyOf(assetPath));
        m_puppetRequest = BundleAssetCache.GetAsset(KeyOf(assetPath));
        if (dataAsset == null)
        {
            LogUtils.Error("SpineData there is no puppet ", assetPath);
        }
        if (string.IsNullOrEmpty(matpath))
        {
            return;
        }
        Material? shared = AssetSystem.Ins.LoadAsset<Material>(KeyOf(matpath));
        m_materialRequest = BundleAssetCache.GetAsset(KeyOf(matpath));
        if (shared == null)
        {
            LogUtils.Error("Load material Faild :", matpath);
            return;
        }
        material = shared.Copy();
    }

    public string AssetPath { get; private set; }

    public Puppet? dataAsset { get; private set; }

    /// <summary>A copy, so that changes of it show on this puppet alone.</summary>
    public Material? material { get; private set; }

    public void Destroy()
    {
        if (AssetPath == "")
        {
            return;
        }
        AssetHelper.Release(m_puppetRequest);
        AssetHelper.Release(m_materialRequest);
        EngineObject.Destroy(material);
        (AssetPath, dataAsset, material) = ("", null, null);
    }

    private static string KeyOf(string path) => StringUtils.Combine(ResourceDefine.SPINE_PATH, path);
}
