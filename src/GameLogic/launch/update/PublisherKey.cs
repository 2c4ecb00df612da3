using System.Security.Cryptography;
using Launch;

namespace Velmora.BasicLib.Download;

/// <summary>The public key that comes with the game. It proves that the documents of an update are from its publisher, whichever server sent them.</summary>
public sealed class PublisherKey(string pem)
{
    /// <summary>The asset that holds the key.</summary>
    public const string ASSET = LocalDefine.Config + "UpdateKey";

    /// <summary>The signature of a document lies beside it, under its name and this ending.</summary>
    public const string ENDING = ".sig";

    /// <summary>Reads it, on the main thread.</summary>
    public static PublisherKey Load()
    {
        TextAsset? key = Resources.Load<TextAsset>(ASSET);
        return new PublisherKey(key == null ? "" : key.Text);
    }

    /// <summary>Refuses a document that was not signed, or changed afterwards, with an exception. The first time takes longer than a frame should.</summary>
    public void Check(byte[] document, byte[] signature)
    {
        if (pem.Length == 0)
        {
            throw new InvalidDataException("This build has no key to check it with.");
        }
        using ECDsa checker = ECDsa.Create();
        checker.ImportFromPem(pem);
        if (!checker.VerifyData(document, signature, HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence))
        {
            throw new InvalidDataException("Its signature is not ours.");
        }
    }
}
