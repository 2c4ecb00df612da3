using System.Security.Cryptography;
using System.Text;

namespace Velmora.BasicLib.Utils;

public static partial class EncryptUtil
{
    /// <summary>Enciphers a text with AES-128 in CBC mode, as Base64. Key and vector take at least 10 bytes each.</summary>
    public static string AesStr(string value, string keyVal, string ivVal)
    {
        using Aes aes = Aes.Create();
        aes.Key = FormatByte(keyVal);
        return Convert.ToBase64String(aes.EncryptCbc(Bytes(value), FormatByte(ivVal)));
    }

    /// <summary>The text that <see cref="AesStr"/> made unreadable. What was enciphered otherwise is refused with an exception.</summary>
    public static string UnAesStr(string value, string keyVal, string ivVal)
    {
        using Aes aes = Aes.Create();
        aes.Key = FormatByte(keyVal);
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(value), FormatByte(ivVal)));
    }

    /// <summary>Enciphers bytes with AES-256 in CBC mode; null when that fails. Blanks fill up key and vector.</summary>
    public static byte[]? AesByte(byte[] data, string keyVal, string ivVal) =>
        WithAes256(keyVal, ivVal, (aes, iv) => aes.EncryptCbc(data, iv));

    public static byte[]? UnAesByte(byte[] data, string keyVal, string ivVal) =>
        WithAes256(keyVal, ivVal, (aes, iv) => aes.DecryptCbc(data, iv));

    /// <summary>Enciphers a text with AES-128 block by block, as hexadecimal digits. Zeros fill up the key; the vector changes nothing, but has 16 bytes if there is one.</summary>
    public static string AesStr_EPHU(string text, string key, string iv)
    {
        using Aes aes = BlockwiseAes(key, iv);
        return ToHexString(aes.EncryptEcb(Encoding.UTF8.GetBytes(text), PaddingMode.PKCS7));
    }

    public static string UnAesStr_EPHU(string data, string keyVal, string iv)
    {
        using Aes aes = BlockwiseAes(keyVal, iv);
        return Encoding.UTF8.GetString(aes.DecryptEcb(StrToHexByte(data), PaddingMode.PKCS7));
    }

    /// <summary>Enciphers a text with DES in CBC mode, as pairs of hexadecimal digits joined by "-". Of key and vector the first 8 characters count.</summary>
    public static string Des(string value, string keyVal, string ivVal)
    {
        try
        {
            using DES des = DES.Create();
            des.Key = First8(keyVal);
            return BitConverter.ToString(des.EncryptCbc(Encoding.UTF8.GetBytes(value), First8(ivVal)));
        }
        catch (Exception)
        {
            return "转换出错！";
        }
    }

    public static string UnDes(string value, string keyVal, string ivVal)
    {
        try
        {
            using DES des = DES.Create();
            des.Key = First8(keyVal);
            byte[] data = [.. value.Split('-').Select(static pair => Convert.ToByte(pair, 16))];
            return Encoding.UTF8.GetString(des.DecryptCbc(data, First8(ivVal)));
        }
        catch (Exception)
        {
            return "解密出错！";
        }
    }

    /// <summary>Stretches a text of any length from 10 bytes on into the 16 bytes of a key or vector.</summary>
    private static byte[] FormatByte(string strVal) => Encoding.UTF8.GetBytes(Base64(strVal)[..16].ToUpperInvariant());

    private static byte[]? WithAes256(string key, string iv, Func<Aes, byte[], byte[]> work)
    {
        try
        {
            using Aes aes = Aes.Create();
            aes.Key = Encoding.UTF8.GetBytes(key.PadRight(32))[..32];
            return work(aes, Encoding.UTF8.GetBytes(iv.PadRight(16))[..16]);
        }
        catch (Exception)
        {
            return null;
        }
    }

    private static Aes BlockwiseAes(string key, string iv)
    {
        Aes aes = Aes.Create();
        byte[] bytes = Encoding.UTF8.GetBytes(key);
        Array.Resize(ref bytes, 16);
        aes.Key = bytes;
        if (!string.IsNullOrEmpty(iv))
        {
            aes.IV = Encoding.UTF8.GetBytes(iv);
        }
        return aes;
    }

    private static byte[] First8(string text) => Encoding.ASCII.GetBytes(text.Length > 8 ? text[..8] : text);
}
