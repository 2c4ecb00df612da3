using Velmora.BasicLib.Download;

namespace Velmora.BasicLib.Utils;

/// <summary>
/// Files and bytes as LZMA data, and the packs in which updates bring many files at once. What is unpacked takes the
/// place of old files and never leaves its folder.
/// </summary>
public static class ZipUtils
{
    private const int PACK_DICTIONARY = 0x200000;
    private const int BYTES_DICTIONARY = 0x20000;

    /// <summary>Compresses what is left of the input.</summary>
    public static void Zip(Stream inStream, Stream outStream) => Lzma.Compress(inStream, outStream, PACK_DICTIONARY);

    public static void Unzip(Stream inStream, Stream outStream) => Lzma.Decompress(inStream, outStream);

    /// <summary>As <see cref="Zip"/>, with a dictionary for small things.</summary>
    public static byte[] CompressBytesLZMA(byte[] bytes)
    {
        using MemoryStream output = new();
        Lzma.Compress(new MemoryStream(bytes), output, BYTES_DICTIONARY);
        return output.ToArray();
    }

    public static byte[] DecompressBytesLZMA(byte[] bytes)
    {
        using MemoryStream output = new();
        Unzip(new MemoryStream(bytes), output);
        return output.ToArray();
    }

    public static byte[] CompressionFileBytesLZMA(string inFile)
    {
        using FileStream input = File.OpenRead(inFile);
        using MemoryStream output = new();
        Zip(input, output);
        return output.ToArray();
    }

    public static void CompressionFileLZMA(string inFile, string outFile) => File.WriteAllBytes(outFile, CompressionFileBytesLZMA(inFile));

    public static void DecompressFileLZMA(string outFile, string inFile)
    {
        using FileStream input = File.OpenRead(inFile);
        Unzip(input, outFile);
    }

    /// <summary>Writes a file of that name into a folder.</summary>
    public static void DecompressFileLZMA(string folder, string fileName, byte[] bytes) =>
        Unzip(new MemoryStream(bytes), ProjectPath.FindBelow(folder, fileName) ?? throw new InvalidDataException($"'{fileName}' leads out of its folder."));

    /// <summary>Packs the files. Each is known by its path, or by what follows the last backslash in it.</summary>
    public static void MultiZip(List<string> paths, BinaryWriter pack)
    {
        foreach (string path in paths)
        {
            PackRecords.Write(pack, path[(path.LastIndexOf('\\') + 1)..], CompressionFileBytesLZMA(path));
        }
    }

    /// <summary>Unpacks what <see cref="MultiZip"/> has packed. A fault is logged and ends it; the files until then stay.</summary>
    public static void DecompressFilesLZMA(string folder, byte[] pack) =>
        Try("DecompressFilesLZMA : ", () => PackRecords.Unpack(new MemoryStream(pack), isZipped: true, name => ProjectPath.FindBelow(folder, name)));

    /// <summary>The same for a pack whose files are not compressed.</summary>
    public static void SplitFiles(string inFile, string folder) => Try("DecompressFilesLZMA : ", () =>
    {
        using FileStream pack = File.OpenRead(inFile);
        PackRecords.Unpack(pack, isZipped: false, name => ProjectPath.FindBelow(folder, name));
    });

    private static void Unzip(Stream input, string outFile) => Try("DecompressFileLZMA : ", () =>
    {
        FileUtils.CreateDirectory(outFile);
        using FileStream output = File.Create(outFile);
        Unzip(input, output);
    });

    private static void Try(string operation, Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            LogUtils.Error(operation, failure.ToString());
        }
    }
}
