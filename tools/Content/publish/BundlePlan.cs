using Velmora.BasicLib.Assets;
using Velmora.Engine;

namespace Velmora.Content.Publish;

/// <summary>Decides which packaged files travel together: those of one folder, as a rule.</summary>
public static class BundlePlan
{
    /// <summary>The name of each bundle with its files. What the launch needs before any update stays out, and so do the servers' own documents.</summary>
    public static IReadOnlyDictionary<string, IReadOnlyList<string>> Of(string packagedFolder) =>
        Directory.EnumerateFiles(packagedFolder, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(packagedFolder, file).Replace('\\', '/'))
            .Where(file => file != Resources.BuildRecord && file.Split('/')[0] is not ("Local" or "server" or "StreamingAssets"))
            .GroupBy(BundleOf)
            .ToDictionary(bundle => bundle.Key, bundle => (IReadOnlyList<string>)[.. bundle]);

    private static string BundleOf(string file)
    {
        if (file.StartsWith("Shaders/", StringComparison.Ordinal))
        {
            return BundleHelper.SHADER_NAME;
        }
        // The game finds a scene by a part of its name, so no other may lie beside it. Sheets are large and come and go one by one.
        bool isAlone = Path.GetExtension(file) is ".scene" or ".sheet";
        string place = isAlone ? AssetStore.KeyOf(file) : Path.GetDirectoryName(file)!.Replace('\\', '/');
        return Path.Combine("resources", place).Replace('\\', '/').ToLowerInvariant() + Path.GetExtension(BundleHelper.SHADER_NAME);
    }
}
