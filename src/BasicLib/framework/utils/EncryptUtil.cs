using System.Text;

namespace Velmora.BasicLib.Utils;

/// <summary>Digests, ciphers and Base64 on texts, which count as UTF-8, and the scrambling of packets. Keeps no state.</summary>
public static partial class EncryptUtil
{
    public static string Base64(string value) => Convert.ToBase64String(Encoding.UTF8.GetBytes(value));

    public static string UnBase64(string value) => Encoding.UTF8.GetString(Convert.FromBase64String(value));

    public static string Base64Encrypt(string value) => Base64(value);

    public static string Base64Decrypt(string ciphervalue) => UnBase64(ciphervalue);

    /// <summary>Two upper-case digits for each byte.</summary>
    public static string ToHexString(byte[]? bytes) => bytes is null ? "" : Convert.ToHexString(bytes);

    /// <summary>Reads pairs of hexadecimal digits; blanks between them do not matter.</summary>
    public static byte[] StrToHexByte(string hexString) => Convert.FromHexString(hexString.Replace(" ", ""));

    /// <summary>Scrambles a range in place: each byte is mixed with the scrambled one before it, the first with the key's low byte.</summary>
    public static void Encrypt(byte[] bytes, int key, int offset, long count)
    {
        byte last = (byte)key;
        for (long i = offset; i < offset + count; i++)
        {
            last = bytes[i] ^= last;
        }
    }

    /// <summary>Undoes <see cref="Encrypt(byte[],int,int,long)"/> with the same key.</summary>
    public static void Decrypt(byte[] bytes, int key, int offset, int count)
    {
        // From the end, since each byte needs the scrambled one before it.
        for (int i = offset + count - 1; i > offset; i--)
        {
            bytes[i] ^= bytes[i - 1];
        }
        if (count > 0)
        {
            bytes[offset] ^= (byte)key;
        }
    }

    /// <summary>Scrambles the whole array and returns it.</summary>
    public static byte[] Encrypt(int key, byte[] bytes)
    {
        Encrypt(bytes, key, 0, bytes.Length);
        return bytes;
    }

    public static byte[] Decrypt(int key, byte[] bytes)
    {
        Decrypt(bytes, key, 0, bytes.Length);
        return bytes;
    }
}
