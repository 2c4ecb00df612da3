using System.Security.Cryptography;
using System.Text;

namespace Velmora.BasicLib.Utils;

// All digests are upper-case hexadecimal texts.
public static partial class EncryptUtil
{
    public static string Md532(string value) => Digest(HashAlgorithmName.MD5, value);

    public static string Md532(string value, string? salt) => Md532(salt is null ? value : $"{value}『{salt}』");

    public static string Sha1(string value) => Digest(HashAlgorithmName.SHA1, value);

    public static string Sha256(string value) => Digest(HashAlgorithmName.SHA256, value);

    public static string Sha512(string value) => Digest(HashAlgorithmName.SHA512, value);

    public static string HmacMd5(string value, string keyVal) => KeyedDigest(HashAlgorithmName.MD5, value, keyVal);

    public static string HmacSha1(string value, string keyVal) => KeyedDigest(HashAlgorithmName.SHA1, value, keyVal);

    public static string HmacSha256(string value, string keyVal) => KeyedDigest(HashAlgorithmName.SHA256, value, keyVal);

    public static string HmacSha384(string value, string keyVal) => KeyedDigest(HashAlgorithmName.SHA384, value, keyVal);

    public static string HmacSha512(string value, string keyVal) => KeyedDigest(HashAlgorithmName.SHA512, value, keyVal);

    private static string Digest(HashAlgorithmName digest, string value) =>
        Convert.ToHexString(CryptographicOperations.HashData(digest, Bytes(value)));

    private static string KeyedDigest(HashAlgorithmName digest, string value, string key) =>
        Convert.ToHexString(CryptographicOperations.HmacData(digest, Encoding.UTF8.GetBytes(key), Bytes(value)));

    private static byte[] Bytes(string? value) =>
        value is null ? throw new ArgumentNullException(null, "未将对象引用设置到对象的实例。") : Encoding.UTF8.GetBytes(value);
}
