using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Velmora.BasicLib.Assets;
using Velmora.BasicLib.Download;

namespace Velmora.Content.Publish;

/// <summary>
/// The folder from which installations update themselves. Each version has files with names of its own, and the list
/// of versions changes last, so nobody who is downloading is disturbed.
/// </summary>
public sealed class PublishedVersions(string folder, SigningKey key)
{
    private const string FullPackage = "-full";

    private readonly string _list = Path.Combine(folder, DownLoadConfig.VERSIONNAME);

    /// <summary>
    /// Makes the built content the newest version: as a full package, and as a patch for those who have the one before.
    /// Gives its number, or none when nothing has changed.
    /// </summary>
    public Version? Publish(string packagedFolder)
    {
        ProgramVersion program = ProgramVersion.Read(packagedFolder);
        XElement list = File.Exists(_list) ? XElement.Load(_list) : new XElement("Version");
        Version? former = Version.TryParse(list.Attribute("version")?.Value, out Version? newest) ? newest : null;
        Version version = Next(former > program.Content ? former : program.Content);
        string bundles = BundlesOf(version);
        int number = program.List + list.Elements().Count() + 1;
        Publication.Write(packagedFolder, number, bundles);
        List<VersionAssetData> files = FilesIn(bundles), changed = former is null ? [] : [.. files.Except(VersionAssetData.Read(File.ReadAllText(ListOf(former))))];
        // The resource list differs in its number at least.
        if (former is not null && changed.TrueForAll(static file => file.path == BundleHelper.s_resConfigName))
        {
            Directory.Delete(bundles, recursive: true);
            return null;
        }

        new XElement("Assets", new XAttribute("Version", number), new XAttribute("InstallVersion", program.Installation), new XAttribute("Language", ""), files.Select(Describe))
            .Save(ListOf(version));
        PackWriter packs = new(bundles);
        list.Elements().Where(static entry => entry.Attribute("version")!.Value == VersionBaseData.FULL.ToString()).Remove();
        list.AddFirst(WriteEntry(packs, VersionBaseData.FULL, version + FullPackage, files));
        if (former is not null)
        {
            list.Add(WriteEntry(packs, version, version.ToString(), changed));
        }
        list.SetAttributeValue("version", version);
        key.WriteSigned(_list, Encoding.UTF8.GetBytes(list.ToString()));
        DeleteOld(version, former);
        return version;
    }

    private XElement WriteEntry(PackWriter packs, Version version, string name, IEnumerable<VersionAssetData> files)
    {
        XElement descriptor = packs.Write([.. files.Select(static file => file.path), DownLoadConfig.HOTFIXFILENAME], Path.Combine(folder, "patch", name));
        byte[] document = Encoding.UTF8.GetBytes(descriptor.ToString());
        key.WriteSigned(Path.Combine(folder, "version", name + ".xml"), document);
        return new XElement("item",
            new XAttribute("version", version),
            new XAttribute("file", name + ".xml"),
            new XAttribute("patch", name),
            new XAttribute("size", descriptor.Elements().Sum(static pack => (long)pack.Attribute("Size")!)),
            new XAttribute("sha256", Convert.ToHexString(SHA256.HashData(document))));
    }

    /// <summary>Keeps the full package before this one for those who are downloading it.</summary>
    private void DeleteOld(Version version, Version? former)
    {
        string[] kept = [BundlesOf(version), PackageOf(version), PackageOf(former)];
        string[] all = [.. Directory.GetDirectories(Path.Combine(folder, "bundles")), .. Directory.GetDirectories(Path.Combine(folder, "patch"), "*" + FullPackage)];
        foreach (string one in all.Except(kept))
        {
            Directory.Delete(one, recursive: true);
        }
    }

    private string BundlesOf(Version version) => Path.Combine(folder, "bundles", version.ToString());

    private string PackageOf(Version? version) => Path.Combine(folder, "patch", version + FullPackage);

    private string ListOf(Version version) => Path.Combine(BundlesOf(version), DownLoadConfig.HOTFIXFILENAME);

    private static Version Next(Version version) => new(version.Major, version.Minor, Math.Max(version.Build, 0) + 1);

    private static List<VersionAssetData> FilesIn(string bundles) =>
    [
        .. Directory.GetFiles(bundles, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal).Select(file => new VersionAssetData(
            Path.GetRelativePath(bundles, file).Replace('\\', '/'), new FileInfo(file).Length, Convert.ToHexString(MD5.HashData(File.ReadAllBytes(file))))),
    ];

    private static XElement Describe(VersionAssetData file, int index) => new("Bundle",
        new XAttribute("ID", index + 1), new XAttribute("Hash", file.md5), new XAttribute("Asset", file.path), new XAttribute("Size", file.size));
}
