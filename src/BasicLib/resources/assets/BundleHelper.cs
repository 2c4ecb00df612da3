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

    /// <summary>Whether the asset with this key lies in a bundle.</summary>
    public static bool IsContainAsset(string strFileName) => s_mABManifest != null && s_mResABInfoDic.ContainsKey(strFileName);

    /// <summary>The name of the bundle that holds the asset with this key; null when the list has none.</summary>
    public static string? GetBundlePath(string? assetPath) =>
        !string.IsNullOrEmpty(assetPath) && s_mResABInfoDic.TryGetValue(assetPath, out AssetBundleInfo? info) ? info.aBName : null;

    /// <summary>All keys of the list that have the text in them; null without a list.</summary>
    public static List<string>? IsContainAssePath(string strFileName) =>
        s_mABManifest == null ? null : [.. s_mResABInfoDic.Keys.Where(key => key.Contains(strFileName, StringComparison.Ordinal))];

    /// <summary>Every bundle that this one needs, through others as well.</summary>
    public static string[] GetBundleDependencies(string bundlePath) => s_mABManifest == null ? [] : s_mABManifest.AllDependencies(bundlePath);

    /// <summary>Keeps a bundle open for good, with all that it needs, once something was loaded from it.</summary>
    public static void CacheAssetBundle(string abName) => BundleCache.AddComCacheRes(abName);

    /// <summary>Makes ready the shaders that the game is going to need, so that no frame has to wait for one.</summary>
    public static void LoadShaderBundle()
    {
        ShaderVariants? variants = AssetSystem.Ins.LoadAsset<ShaderVariants>(SHADER_VARIANTS, isResident: true);
        if (variants != null)
        {
            variants.WarmUp();
        }
    }
}
