using System.Buffers.Binary;
using SharpCompress.Common;
using SharpCompress.Compressors.LZMA;

namespace Velmora.Engine;

/// <summary>The classic form of LZMA: five bytes of settings, the size of the content, then the compressed bytes with no mark at their end.</summary>
public static class Lzma
{
    private const int SettingsSize = 5;
    private const int MatchLength = 128;
    private const uint SmallestDictionary = 1 << 12;
    private const uint LargestDictionary = 1 << 26;

    /// <summary>What other programs write that do not know the size yet. Their data has a mark at its end.</summary>
    private const long UnknownSize = -1;

    /// <summary>Compresses what is left of the input.</summary>
    public static void Compress(Stream input, Stream output, int dictionarySize)
    {
        using LzmaStream encoder = LzmaStream.Create(new LzmaEncoderProperties(eos: false, dictionarySize, MatchLength), isLzma2: false, output);
        byte[] size = new byte[sizeof(long)];
        BinaryPrimitives.WriteInt64LittleEndian(size, input.Length - input.Position);
        output.Write(encoder.Properties);
        output.Write(size);
        input.CopyTo(encoder);
    }

    /// <summary>Restores the content from what is left of the input. Whatever is wrong with it is an <see cref="InvalidDataException"/>.</summary>
    public static void Decompress(Stream input, Stream output)
    {
        byte[] settings = new byte[SettingsSize], size = new byte[sizeof(long)];
        if (input.ReadAtLeast(settings, SettingsSize, throwOnEndOfStream: false) < SettingsSize)
        {
            throw new InvalidDataException("input .lzma is too short");
        }
        if (input.ReadAtLeast(size, sizeof(long), throwOnEndOfStream: false) < sizeof(long))
        {
            throw new InvalidDataException("Can't Read 1");
        }
        long length = BinaryPrimitives.ReadInt64LittleEndian(size);
        if (length is < UnknownSize or > int.MaxValue)
        {
            throw new InvalidDataException($"A content of {length} bytes is not believed.");
        }
        if (length == 0)
        {
            return;
        }
        // A dictionary larger than the content helps nobody, and a wrong header could ask for all memory.
        Span<byte> dictionary = settings.AsSpan(1);
        uint needed = Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(dictionary), length == UnknownSize ? LargestDictionary : (uint)length);
        BinaryPrimitives.WriteUInt32LittleEndian(dictionary, Math.Max(needed, SmallestDictionary));
        try
        {
            using LzmaStream decoder = LzmaStream.Create(settings, input, input.Length - input.Position, length, leaveOpen: true);
            decoder.CopyTo(output);
        }
        catch (SharpCompressException fault)
        {
            throw new InvalidDataException($"The compressed data is damaged: {fault.Message}", fault);
        }
    }
}
