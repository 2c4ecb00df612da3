using System.Buffers;
using System.Text;

namespace Velmora.BasicLib.Download;

/// <summary>The inside of a pack: one file after the other, each as its name, its length and its bytes. Packs of the zipped kind hold the bytes as LZMA data.</summary>
public static class PackRecords
{
    public static void Write(BinaryWriter pack, string name, byte[] content)
    {
        pack.Write(name);
        pack.Write(content.Length);
        pack.Write(content);
    }

    /// <summary>Writes out every file, in the place of an old one. The first fault ends it with an exception.</summary>
    /// <param name="pack">The pack, read to its end.</param>
    /// <param name="isZipped">The pack's kind.</param>
    /// <param name="find">Gives the path for a name; null refuses it.</param>
    public static void Unpack(Stream pack, bool isZipped, Func<string, string?> find)
    {
        using BinaryReader reader = new(pack, Encoding.UTF8, leaveOpen: true);
        while (pack.Position < pack.Length)
        {
            string name = reader.ReadString();
            int length = reader.ReadInt32();
            if (length < 0 || length > pack.Length - pack.Position)
            {
                throw new InvalidDataException($"'{name}' is cut off.");
            }
            string path = find(name) ?? throw new InvalidDataException($"'{name}' leads out of its folder.");
            byte[] content = ArrayPool<byte>.Shared.Rent(length);
            try
            {
                pack.ReadExactly(content, 0, length);
                FileUtils.CreateDirectory(path);
                using FileStream file = new(path, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 1 << 16);
                if (isZipped)
                {
                    Lzma.Decompress(new MemoryStream(content, 0, length), file);
                }
                else
                {
                    file.Write(content, 0, length);
                }
            }
            finally
            {
                ArrayPool<byte>.Shared.Return(content);
            }
        }
    }
}
