using System.IO.Compression;

namespace Velmora.Content;

/// <summary>ZIP archives whose bytes depend on nothing but their content.</summary>
internal static class Archive
{
    private static readonly DateTimeOffset s_noTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>Files are not compressed: pictures are already, and update packs do it better for all of the rest together.</summary>
    public static byte[] Pack(string comment, IEnumerable<(string Path, byte[] Content)> files)
    {
        using MemoryStream bytes = new();
        using (ZipArchive archive = new(bytes, ZipArchiveMode.Create, leaveOpen: true) { Comment = comment })
        {
            foreach ((string path, byte[] content) in files)
            {
                ZipArchiveEntry entry = archive.CreateEntry(path, CompressionLevel.NoCompression);
                entry.LastWriteTime = s_noTime;
                using Stream stream = entry.Open();
                stream.Write(content);
            }
        }
        return bytes.ToArray();
    }
}
