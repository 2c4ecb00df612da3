using System.Security.Cryptography;
using System.Text;
using Velmora.BasicLib.Download;
using Velmora.Engine;

namespace Velmora.Content.Publish;

/// <summary>The key that signs what is published, made when it is first needed. Whoever has its file can publish for every program built with it.</summary>
public sealed class SigningKey : IDisposable
{
    private readonly ECDsa _key = ECDsa.Create();

    public SigningKey(string file)
    {
        Place = file;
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
        _key.ImportFromPem(File.ReadAllText(file));
    }

    /// <summary>The path of its file.</summary>
    public string Place { get; }

    /// <summary>The half by which the game knows what was signed here.</summary>
    public string PublicHalf => _key.ExportSubjectPublicKeyInfoPem();

    /// <summary>Writes a document with its signature beside it. Each replaces an old one at once.</summary>
    public void WriteSigned(string path, byte[] document)
    {
        WholeFile.Write(path + PublisherKey.ENDING, _key.SignData(document, HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence));
        WholeFile.Write(path, document);
    }

    /// <summary>Whether a document is there, as this key has signed it.</summary>
    public bool HasSigned(string path) => File.Exists(path) && File.Exists(path + PublisherKey.ENDING) &&
        _key.VerifyData(File.ReadAllBytes(path), File.ReadAllBytes(path + PublisherKey.ENDING), HashAlgorithmName.SHA256, DSASignatureFormat.Rfc3279DerSequence);

    public void Dispose() => _key.Dispose();
}
