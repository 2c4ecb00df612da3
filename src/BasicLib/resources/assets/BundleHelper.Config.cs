using System.Collections;
using System.Xml;
using System.Xml.Linq;

namespace Velmora.BasicLib.Assets;

// The resource list and the manifest, packaged and downloaded.
public static partial class BundleHelper
{
    /// <summary>Whether there is a resource list, but none that could be used the last time.</summary>
    public static bool IsConfigDamaged { get; private set; }

    /// <summary>
    /// Reads the resource list and the manifest, then calls back once. When the downloaded ones cannot be used, the
    /// packaged ones count, with packaged bundles only; when neither can, all stays as it was. Without any list every asset is a packaged one.
    /// </summary>
    public static void LoadResourceConfig(Action? callBack) => CoroutineMgr.Ins.StartRoutine(ReadConfig(callBack));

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
            XElement root = XDocument.Load(reader).Element("Assets") ?? throw new InvalidDataException("This is no resource list.");
            int version = StringUtils.IntParse(root.Attribute("Version")?.Value, 0);
            LogUtils.Warning("BundleHelper Version = ", version.ToString());
            Dictionary<string, AssetBundleInfo> assets = [];
            foreach (XElement line in root.Elements("Assets"))
            {
                AssetBundleInfo info = new(Read(line, "BName").ToLowerInvariant(), Read(line, "Asset"));
                string key = KeyOf(info.assetName);
                if (key.Length > 0 && !assets.TryAdd(key, info))
                {
                    LogUtils.Warning("AssetbundleInfo key repeat!!!", key);
                    assets[key] = info;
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

    private static string Read(XElement line, string attribute) =>
        line.Attribute(attribute)?.Value ?? throw new InvalidDataException($"A line of the resource list has no {attribute}.");

    /// <summary>"Assets/Resources/Tables/Item.csv" has the key "Tables/Item".</summary>
    private static string KeyOf(string assetName)
    {
        string path = assetName.Replace(Bundle.Folder, "");
        int end = path.LastIndexOf('.');
        return end >= 0 ? path[..end] : throw new InvalidDataException($"'{assetName}' in the resource list has no ending.");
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
