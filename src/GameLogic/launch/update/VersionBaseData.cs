using System.Globalization;
using System.Xml.Linq;

namespace Velmora.BasicLib.Download;

/// <summary>An entry in the server's list of versions.</summary>
/// <param name="version">The version to which the entry brings an installation. 0.0.0 is the full package, which brings every one to the newest.</param>
/// <param name="descriptor">The document that names its files.</param>
/// <param name="size">The size of all its files.</param>
/// <param name="patch">The folder of its files.</param>
public sealed record VersionBaseData(Version version, DownloadBaseData descriptor, long size, string patch)
{
    public static readonly Version FULL = new(0, 0, 0);

    public DownloadBaseData signature { get; } = new(descriptor.file + PublisherKey.ENDING);

    public static VersionBaseData Read(XElement item) => new(
        Version.Parse(item.Need("version")),
        new DownloadBaseData("version/" + item.Need("file"), sha256: item.Text("sha256")),
        long.Parse(item.Need("size"), CultureInfo.InvariantCulture),
        "patch/" + item.Need("patch"));
}
