using System.Security.Cryptography;
using System.Text;
using Velmora.BasicLib.Assets;
using Velmora.Engine;

namespace Velmora.Content.Bundles;

/// <summary>Packs built content into bundles, with the manifest that knows them.</summary>
public static class BundleWriter
{
    /// <param name="packagedFolder">The built content.</param>
    /// <param name="plan">The name of each bundle with the files that go into it, as paths below the built content.</param>
    /// <param name="target">The folder for the bundles.</param>
    public static void Write(string packagedFolder, IReadOnlyDictionary<string, IReadOnlyList<string>> plan, string target)
    {
        Dictionary<string, SortedSet<string>> needs = BundleNeeds.Find(packagedFolder, plan);
        StringBuilder manifest = new();
        foreach ((string name, IReadOnlyList<string> files) in plan.OrderBy(bundle => bundle.Key, StringComparer.Ordinal))
        {
            byte[] bundle = Pack(name, files.Order(StringComparer.Ordinal).Select(file => (Bundle.Folder + file, File.ReadAllBytes(Path.Combine(packagedFolder, file)))));
            Save(name, bundle);
            manifest.AppendJoin('\t', [name, Convert.ToHexStringLower(SHA256.HashData(bundle)), .. needs[name]]).Append('\n');
        }
        string manifestBundle = BundleHelper.s_aBConfigName;
        Save(manifestBundle, Pack(manifestBundle, [("AssetBundleManifest.manifest", Encoding.UTF8.GetBytes(manifest.ToString()))]));

        void Save(string name, byte[] bundle)
        {
            string path = Path.Combine(target, name);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllBytes(path, bundle);
        }
    }

    /// <summary>The bytes before a bundle's archive: the game takes the code of the ninth letter from the end of its path as their number.</summary>
    public static int PadOf(string name) => name[^9];

    private static byte[] Pack(string name, IEnumerable<(string Path, byte[] Content)> files) => [.. new byte[PadOf(name)], .. Archive.Pack(name, files)];
}
