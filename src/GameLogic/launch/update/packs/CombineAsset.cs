using System.Globalization;
using System.Xml.Linq;

namespace Velmora.BasicLib.Download;

/// <summary>A file of a version, as the version's descriptor names it: a pack, as a rule.</summary>
/// <param name="path">Its path below the version's folder. A plain file goes to the same path among the bundles.</param>
/// <param name="merge">How it is installed.</param>
/// <param name="source">What to fetch.</param>
public sealed record CombineAsset(string path, CombineAsset.MergeType merge, DownloadBaseData source)
{
    public enum MergeType
    {
        /// <summary>A plain file, which is copied.</summary>
        None,

        /// <summary>A pack of files as they are.</summary>
        Merge,

        /// <summary>A pack of compressed files.</summary>
        MergeZip,
    }

    /// <summary>Reads a descriptor. One that is wrong anywhere is refused with an exception.</summary>
    public static List<CombineAsset> Read(string descriptor, VersionBaseData version)
    {
        XElement root = ConfigDocument.Read(descriptor, "version") ?? throw new InvalidDataException("There is no <version>.");
        return [.. root.Elements("Item").Select(Read).DistinctBy(static item => item.path)];

        CombineAsset Read(XElement item)
        {
            string path = item.Need("Path").Replace('\\', '/');
            DownloadBaseData source = new($"{version.patch}/{path}", long.Parse(item.Need("Size"), CultureInfo.InvariantCulture), item.Need("Md5"), item.Need("Sha256"));
            return new CombineAsset(path, (MergeType)StringUtils.IntParse(item.Text("Merge"), 0), source);
        }
    }
}
