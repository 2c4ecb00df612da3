using System.Security.Cryptography;

namespace Velmora.Engine;

/// <summary>Secrets by name, such as the player's password. On the disk they are encrypted, each change at once.</summary>
public static class Credentials
{
    private static readonly ValueFile s_file = new("credentials", Seal, Open);
    private static byte[]? s_key;

    /// <summary>The secret of that name, or null.</summary>
    public static string? Get(string name) => s_file[name];

    public static void Set(string name, string secret) => s_file[name] = secret;

    // The file: nonce, tag, then the encrypted content.
    private static byte[] Seal(byte[] content)
    {
        byte[] file = new byte[NonceSize + TagSize + content.Length];
        RandomNumberGenerator.Fill(file.AsSpan(0, NonceSize));
        using AesGcm cipher = new(Key, TagSize);
        cipher.Encrypt(file.AsSpan(0, NonceSize), content, file.AsSpan(NonceSize + TagSize), file.AsSpan(NonceSize, TagSize));
        return file;
    }

    private static byte[] Open(byte[] file)
    {
        if (file.Length < NonceSize + TagSize)
        {
            throw new InvalidDataException("It has been cut off.");
        }
        byte[] content = new byte[file.Length - NonceSize - TagSize];
        using AesGcm cipher = new(Key, TagSize);
        cipher.Decrypt(file.AsSpan(0, NonceSize), file.AsSpan(NonceSize + TagSize), file.AsSpan(NonceSize, TagSize), content);
        return content;
    }

    private static byte[] Key => s_key ??= KeyStore.GetKey();

    private static int NonceSize => AesGcm.NonceByteSizes.MaxSize;

    private static int TagSize => AesGcm.TagByteSizes.MaxSize;
}
