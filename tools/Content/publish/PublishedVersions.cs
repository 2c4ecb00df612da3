using System.Security.Cryptography;
using System.Text;
using System.Xml;
using System.Xml.Linq;
using Velmora.BasicLib.Assets;
using Velmora.BasicLib.Download;
using Velmora.Engine;

namespace Velmora.Content.Publish;

/// <summary>
/// The folder from which installations update themselves. Each version has files with names of its own, and the list
/// of versions changes last, so nobody who is downloading is disturbed.
/// </summary>
public sealed class PublishedVersions(string folder, SigningKey key)
{
    private const string FullPackage = "-full";

    private readonly string _list = Path.Combine(folder, DownLoadConfig.VERSIONNAME);

    /// <summary>Lies beside the folder, so that the numbers go on when that is lost: installations take only newer versions.</summary>
    private readonly string _newest = folder + ".newest";

    /// <summary>Whether nothing was ever published here.</summary>
    public bool IsEmpty => Newest is null && !File.Exists(_list);

    private Version? Newest => File.Exists(_newest) && Version.TryParse(File.ReadAllText(_newest), out Version? newest) ? newest : null;

    /// <summary>
    /// Makes the built content the newest version: as a full package, and as a patch for those who have the one before.
    /// Gives its number, or none when nothing has changed.
    /// </summary>
    public Version? Publish(string packagedFolder)
    {
        // Meanwhile nobody else can publish this content or change it.
        using BuildRecord record = new(packagedFolder);
        ProgramVersion program = ProgramVersion.Read(packagedFolder);
        XElement list = ReadList();
        Version? listed = VersionOf(list), former = listed > Newest ? listed : Newest;
        Version version = Next(former > program.Content ? former : program.Content);
        string bundles = BundlesOf(version);
        int number = program.List + version.Build - Math.Max(program.Content.Build, 0);
        Publication.Write(packagedFolder, number, bundles);
        List<VersionAssetData> files = FilesIn(bundles), changed = [.. files.Except(former is null ? [] : FilesOf(former, list))];
        // The resource list differs in its number at least.
        if (changed.TrueForAll(static file => file.path == BundleHelper.s_resConfigName))
        {
            Directory.Delete(bundles, recursive: true);
            return null;
        }

        new XElement("Assets", new XAttribute("Version", number), new XAttribute("InstallVersion", program.Installation), new XAttribute("Language", ""), files.Select(Describe))
            .Save(ListOf(version));
        PackWriter packs = new(bundles);
        list.Elements().Where(static entry => entry.Attribute("version")!.Value == VersionBaseData.FULL.ToString()).Remove();
        XElement full = WriteEntry(packs, VersionBaseData.FULL, version + FullPackage, files), patch;
        if (changed.Count < files.Count)
        {
            patch = WriteEntry(packs, version, version.ToString(), changed);
        }
        else
        {
            // Whoever has an older version, of which nothing is known here, needs everything as well.
            patch = new XElement(full);
            patch.SetAttributeValue("version", version);
        }
        list.AddFirst(full);
        list.Add(patch);
        list.SetAttributeValue("version", version);
        key.WriteSigned(_list, Encoding.UTF8.GetBytes(list.ToString()));
        WholeFile.Write(_newest, Encoding.UTF8.GetBytes(version.ToString()));
        DeleteOld(list, version, former);
        return version;
    }

    /// <summary>The list of versions; an empty one when there is none.</summary>
    private XElement ReadList()
    {
        if (!File.Exists(_list))
        {
            return new XElement("Version");
        }
        if (!key.HasSigned(_list))
        {
            throw new InvalidDataException(
                $"{_list} is damaged, or signed with another key than {key.Place}. Put the right list or key back: games in the world accept only updates that their own key has signed. " +
                $"If the list is lost for good, delete {folder}: the numbers go on, and everybody fetches the next version as a whole.");
        }
        return XElement.Load(_list);
    }

    /// <summary>The bundles of a version that was published. When anything is wrong with what the list offers, it is emptied, and so is the result.</summary>
    private List<VersionAssetData> FilesOf(Version version, XElement list)
    {
        try
        {
            if (VersionOf(list) != version)
            {
                throw new InvalidDataException($"{_list} is missing or older than the last version, {version}.");
            }
            foreach (XElement entry in list.Elements())
            {
                Check(entry);
            }
            return VersionAssetData.Read(File.ReadAllText(ListOf(version)));
        }
        catch (Exception fault) when (fault is IOException or InvalidDataException or XmlException or FormatException)
        {
            Log.Warning($"{fault.Message} So the older versions are withdrawn, and everybody fetches this one as a whole.");
            list.RemoveNodes();
            return [];
        }
    }

    private void Check(XElement entry)
    {
        string descriptor = Path.Combine(folder, "version", entry.Attribute("file")!.Value);
        if (Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(descriptor))) != entry.Attribute("sha256")!.Value)
        {
            throw new InvalidDataException($"{descriptor} is damaged.");
        }
        foreach (XElement pack in XElement.Load(descriptor).Elements())
        {
            string path = Path.Combine(folder, "patch", entry.Attribute("patch")!.Value, pack.Attribute("Path")!.Value);
            if (new FileInfo(path).Length != (long)pack.Attribute("Size")!)
            {
                throw new InvalidDataException($"{path} is damaged.");
            }
        }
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

    /// <summary>Keeps what the list names, and the full package before this one for those who are downloading it.</summary>
    private void DeleteOld(XElement list, Version version, Version? former)
    {
        string[] kept = [BundlesOf(version), PackageOf(former), .. list.Elements().Select(entry => Path.Combine(folder, "patch", entry.Attribute("patch")!.Value))];
        string[] all = [.. Directory.GetDirectories(Path.Combine(folder, "bundles")), .. Directory.GetDirectories(Path.Combine(folder, "patch"))];
        foreach (string one in all.Except(kept))
        {
            Directory.Delete(one, recursive: true);
        }
    }

    private static Version? VersionOf(XElement list) => Version.TryParse(list.Attribute("version")?.Value, out Version? version) ? version : null;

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
