using System.Security.Cryptography;
using System.Xml.Linq;
using Velmora.BasicLib.Download;
using Velmora.BasicLib.Utils;

namespace Velmora.Content.Publish;

/// <summary>Brings files into packs that are small enough to be fetched again when a connection breaks.</summary>
internal sealed class PackWriter(string sourceFolder)
{
    private const int PackSize = 8 << 20;

    private readonly Dictionary<string, (byte[] Bytes, bool IsZipped)> _contents = [];

    /// <summary>Writes the packs of some files into a folder of their own and gives the descriptor that names them.</summary>
    public XElement Write(IReadOnlyCollection<string> files, string target)
    {
        foreach ((string name, var content) in files.Except(_contents.Keys).AsParallel().Select(name => (name, Compress(Path.Combine(sourceFolder, name)))).ToArray())
        {
            _contents[name] = content;
        }
        XElement descriptor = new("version");
        List<string> pack = [];
        foreach (IGrouping<bool, string> kind in files.Order(StringComparer.Ordinal).GroupBy(name => _contents[name].IsZipped))
        {
            foreach (string name in kind)
            {
                pack.Add(name);
                if (pack.Sum(member => (long)_contents[member].Bytes.Length) >= PackSize)
                {
                    Finish();
                }
            }
            Finish();
        }
        return descriptor;

        void Finish()
        {
            if (pack.Count > 0)
            {
                int id = descriptor.Elements().Count() + 1;
                descriptor.Add(WritePack(id, pack, target));
                pack.Clear();
            }
        }
    }

    private XElement WritePack(int id, List<string> files, string target)
    {
        // A single file that nothing makes smaller needs no pack around it. Its path is that of the bundle then.
        (CombineAsset.MergeType kind, string path) = _contents[files[0]].IsZipped ? (CombineAsset.MergeType.MergeZip, $"{id}.pack")
            : files.Count > 1 ? (CombineAsset.MergeType.Merge, $"{id}.pack")
            : (CombineAsset.MergeType.None, files[0]);
        using MemoryStream pack = new();
        using BinaryWriter writer = new(pack);
        foreach (string name in files)
        {
            if (kind == CombineAsset.MergeType.None)
            {
                writer.Write(_contents[name].Bytes);
            }
            else
            {
                PackRecords.Write(writer, name, _contents[name].Bytes);
            }
        }
        byte[] bytes = pack.ToArray();
        string file = Path.Combine(target, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
        return new XElement("Item",
            new XAttribute("ID", id),
            new XAttribute("Merge", (int)kind),
            new XAttribute("Path", path),
            new XAttribute("Size", bytes.Length),
            new XAttribute("Order", 0),
            new XAttribute("Md5", Convert.ToHexString(MD5.HashData(bytes))),
            new XAttribute("Sha256", Convert.ToHexString(SHA256.HashData(bytes))));
    }

    /// <summary>Most pictures and sounds are compressed already and only get larger.</summary>
    private static (byte[], bool) Compress(string path)
    {
        byte[] plain = File.ReadAllBytes(path), zipped = ZipUtils.CompressionFileBytesLZMA(path);
        return zipped.Length < plain.Length * 0.95 ? (zipped, true) : (plain, false);
    }
}
