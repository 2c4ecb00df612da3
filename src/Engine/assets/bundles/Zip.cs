using System.IO.Compression;

namespace Velmora.Engine;

/// <summary>Reads whole entries of ZIP archives, and notices when they are damaged.</summary>
internal static class Zip
{
    private static readonly uint[] s_crc = [.. Enumerable.Range(0, 256).Select(static value =>
    {
        uint rest = (uint)value;
        for (int bit = 0; bit < 8; bit++)
        {
            rest = (rest & 1) == 0 ? rest >> 1 : (rest >> 1) ^ 0xEDB88320;
        }
        return rest;
    })];

    public static byte[] Read(ZipArchive archive, string name)
    {
        ZipArchiveEntry entry = archive.GetEntry(name) ?? throw new InvalidDataException($"there is no {name} in it.");
        using Stream stream = entry.Open();
        using MemoryStream content = new();
        stream.CopyTo(content);
        byte[] bytes = content.ToArray();
        return Crc(bytes) == entry.Crc32 ? bytes : throw new InvalidDataException($"{name} in it is damaged.");
    }

    private static uint Crc(byte[] bytes)
    {
        uint crc = uint.MaxValue;
        foreach (byte value in bytes)
        {
            crc = s_crc[(byte)(crc ^ value)] ^ (crc >> 8);
        }
        return ~crc;
    }
}
