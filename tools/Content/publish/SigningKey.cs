using System.Security.Cryptography;
using System.Text;
using Velmora.BasicLib.Download;
using Velmora.Engine;

namespace Velmora.Content.Publish;

/// <summary>The key that signs what is published. Whoever has its file can publish for every program built with it.</summary>
public sealed class SigningKey : IDisposable
{
    private readonly ECDsa _key = ECDsa.Create();

    /// <summary>Reads the key from its file. The first one is made; once there are versions, another would be of no use to those who have them.</summary>
    /// <param name="file">Where it lies.</param>
    /// <param name="published">The folder of the versions that it has signed.</param>
    public SigningKey(string file, string published)
    {
        Place = file;
        if (!File.Exists(file) && Directory.Exists(published))
        {
            throw Useless("missing");
        }
        if (!File.Exists(file))
        {
            using ECDsa fresh = ECDsa.Create(ECCurve.NamedCurves.nistP256);
            string own = $"{file}.{Environment.ProcessId}";
            SafeFile.Write(own, Encoding.ASCII.GetBytes(fresh.ExportPkcs8PrivateKeyPem()));
            try
            {
                File.Move(own, file);
            }
            catch (IOException) when (File.Exists(file))
            {
                // Another build was faster, and its key counts.
                File.Delete(own);
            }
        }
        try
        {
            _key.ImportFromPem(File.ReadAllText(file));
            // Its public half alone could be read as well.
            _key.ExportECPrivateKey();
        }
        catch (Exception fault) when (fault is ArgumentException or CryptographicException)
        {
            throw Useless("damaged");
        }

        InvalidDataException Useless(string state) => new(
            $"{file} is {state}. Put a copy back: games in the world accept only updates that this key has signed. " +
            $"If there is none, remove both it and {published}, and the next build makes another key. " +
            "Players then need a new program, with a version above theirs in content/local/Config/Version.txt.");
    }

    /// <summary>The path of its file.</summary>
    public string Place { get; }

    /// <summary>The half by which the game knows what was signed here.</summary>
    public string PublicHalf => _key.ExportSubjectPublicKeyInfoPem();

    /// <summary>Writes a document with its signature beside it. On a full disk the old ones stay, both of them.</summary>
    public void WriteSigned(string path, byte[] document)
    {
        string next = path + ".next";
        WholeFile.Write(next, document);
        WholeFile.Write(path + PublisherKey.ENDING, _key.SignData(document, HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence));
        SafeFile.Move(next, path);
    }

    /// <summary>Whether a document is there, as this key has signed it.</summary>
    public bool HasSigned(string path) => File.Exists(path) && File.Exists(path + PublisherKey.ENDING) &&
        _key.VerifyData(File.ReadAllBytes(path), File.ReadAllBytes(path + PublisherKey.ENDING), HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence);

    public void Dispose() => _key.Dispose();
}
