using System.Collections;
using System.Xml;
using System.Xml.Linq;

namespace Velmora.BasicLib.Assets;

/// <summary>Knows from the resource list which asset lies in which bundle, and loads assets from there.</summary>
public static partial class BundleHelper
{
    /// <summary>The bundle of the shaders. Names of bundles are lower case and all end like this one.</summary>
    public const string SHADER_NAME = "resources/shader.velpack";

    private const string SHADER_VARIANTS = "Shaders/ShaderVariants";

    private static Dictionary<string, AssetBundleInfo> s_mResABInfoDic = [];
    private static BundleManifest? s_mABManifest;

    /// <summary>A line of the resource list.</summary>
    /// <param name="aBName">The bundle's name.</param>
    /// <param name="assetName">The asset's path in the bundle.</param>
    public sealed record AssetBundleInfo(string aBName, string assetName);

    /// <summary>The version of the resource list; 0 without one.</summary>
    public static int Version { get; private set; }

    /// <summary>The text from which the key of the resource list's cipher is made. Set before the list is read.</summary>
    public static string KeyValue { get; set; } = "";

    /// <inheritdoc cref="KeyValue"/>
    public static string IVValue { get; set; } = "";

    /// <summary>The file name of the resource list.</summary>
    public static string s_resConfigName => "ResourceInfoList.bytes";

    /// <summary>The name of the bundle that holds the manifest.</summary>
    public static string s_aBConfigName => "AssetBundles";

    /// <summary>Whether there is a resource list, but none that could be used the last time.</summary>
    public static bool IsConfigDamaged { get; private set; }

    /// <summary>
    /// Reads the resource list and the manifest, then calls back once. When the downloaded ones cannot be used, the
    /// packaged ones count, with packaged bundles only; when neither can, all stays as it was. Without any list every asset is a packaged one.
    /// </summary>
    public static void LoadResourceConfig(Action? callBack) => CoroutineMgr.Ins.StartRoutine(ReadConfig(callBack));

    /// <summary>Whether the asset with this key lies in a bundle.</summary>
    public static bool IsContainAsset(string strFileName) => s_mABManifest != null && s_mResABInfoDic.ContainsKey(strFileName);

    /// <summary>The name of the bundle that holds the asset with this key; null when the list has none.</summary>
    public static string? GetBundlePath(string? assetPath) =>
        !string.IsNullOrEmpty(assetPath) && s_mResABInfoDic.TryGetValue(assetPath, out AssetBundleInfo? info) ? info.aBName : null;

    /// <summary>Every bundle that this one needs, through others as well.</summary>
    public static string[] GetBundleDependencies(string bundlePath) => s_mABManifest == null ? [] : s_mABManifest.AllDependencies(bundlePath);

    /// <summary>Makes ready the shaders that the game is going to need, so that no frame has to wait for one.</summary>
    public static void LoadShaderBundle()
    {
        ShaderVariants? variants = AssetSystem.Ins.LoadAsset<ShaderVariants>(SHADER_VARIANTS, isResident: true);
        if (variants != null)
        {
            variants.WarmUp();
        }
    }

    /// <summary>Deletes all bundles that were downloaded. What is loaded stays; the next start finds the packaged ones.</summary>
    public static void ClearLocalCacheAB()
    {
        string manifestPath = ProjectPath.GetAssetbundletPath(s_aBConfigName);
        BundleManifest? manifest = File.Exists(manifestPath) ? ReadManifest(manifestPath) : null;
        if (manifest == null)
        {
            return;
        }
        // The manifest goes last: after a crash in between, the next call knows what is left. Its names may come from anywhere.
        foreach (string name in (string[])[s_resConfigName, $"{s_aBConfigName}.xml", .. manifest.AllBundles, s_aBConfigName])
        {
            if (ProjectPath.FindDownload(name) is { } path)
            {
                FileUtils.DeleteAsset(path);
            }
        }
    }

    private static IEnumerator ReadConfig(Action? callBack)
    {
        IsConfigDamaged = false;
        bool isDownloaded = File.Exists(ProjectPath.GetAssetbundletPath(s_resConfigName)) || File.Exists(ProjectPath.GetAssetbundletPath(s_aBConfigName));
        foreach (bool isPackagedOnly in isDownloaded ? (bool[])[false, true] : [false])
        {
            string path = BundleLoad.Locate(s_resConfigName, isPackagedOnly);
            if (!File.Exists(path))
            {
                continue;
            }
            if (isPackagedOnly)
            {
                LogUtils.Warning("The downloaded resource list cannot be used; the packaged one takes its place.");
            }
            using WebRequest list = WebRequest.Get(path);
            yield return list;
            if (list.IsNetworkError)
            {
                LogUtils.Warning("Bundle [", path, "] Error:", list.Error);
            }
            IsConfigDamaged = !TryUse(list.Text, isPackagedOnly);
            if (!IsConfigDamaged)
            {
                break;
            }
        }
        callBack?.Invoke();
    }

    /// <summary>Takes over a list with its manifest, or nothing.</summary>
    private static bool TryUse(string content, bool isPackagedOnly)
    {
        if (ParsingResListXml(content) is not var (version, assets))
        {
            LogUtils.Log("ResourceInfo.xml Erorr!!", content);
            return false;
        }
        BundleManifest? manifest = ReadManifest(BundleLoad.Locate(s_aBConfigName, isPackagedOnly));
        if (manifest == null)
        {
            return false;
        }
        (Version, s_mResABInfoDic, s_mABManifest, BundleLoad.IsPackagedOnly) = (version, assets, manifest, isPackagedOnly);
        return true;
    }

    private static (int Version, Dictionary<string, AssetBundleInfo> Assets)? ParsingResListXml(string content)
    {
        if (content.Length == 0)
        {
            LogUtils.Log("ResourceInfo.xml is null");
            return null;
        }
        try
        {
            using XmlReader reader = XmlReader.Create(new StringReader(EncryptUtil.UnAesStr(content, KeyValue, IVValue)));
            XElement root = XElement.Load(reader);
            int version = StringUtils.IntParse(root.Attribute("Version")?.Value, 0);
            LogUtils.Warning("BundleHelper Version = ", version.ToString());
            Dictionary<string, AssetBundleInfo> assets = [];
            foreach (XElement element in root.Elements("Assets"))
            {
                string assetName = element.Attribute("Asset")!.Value;
                string key = assetName.Replace(Bundle.Folder, "");
                key = key[..key.LastIndexOf('.')];
                if (key.Length > 0)
                {
                    AssetBundleInfo info = new(element.Attribute("BName")!.Value.ToLowerInvariant(), assetName);
                    if (!assets.TryAdd(key, info))
                    {
                        LogUtils.Warning("AssetbundleInfo key repeat!!!", key);
                        assets[key] = info;
                    }
                }
            }
            return (version, assets);
        }
        catch (Exception failure)
        {
            LogUtils.Error("BundleHelper::ParsingResListXml --> ", failure.ToString());
            return null;
        }
    }

    private static BundleManifest? ReadManifest(string path)
    {
        Bundle? bundle = BundleLoad.LoadBundle(path);
        if (bundle == null)
        {
            return null;
        }
        BundleManifest? manifest = bundle.Load<BundleManifest>("AssetBundleManifest");
        bundle.Unload(withAssets: false);
        return manifest;
    }
}
