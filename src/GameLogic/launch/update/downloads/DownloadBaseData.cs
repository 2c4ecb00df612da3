using System.Security.Cryptography;

namespace Velmora.BasicLib.Download;

/// <summary>A file to fetch.</summary>
/// <param name="file">Its path below the server's address, and below the folder in which it waits to be installed.</param>
/// <param name="bytes">Its size; 0 when it is unknown.</param>
/// <param name="md5">Its digest in upper-case digits; empty when it is unknown.</param>
/// <param name="sha256">The stronger digest, which is the one to trust.</param>
public sealed record DownloadBaseData(string file, long bytes = 0, string md5 = "", string sha256 = "")
{
    /// <summary>Where the file waits to be installed.</summary>
    public string localfile { get; } = ProjectPath.FindBelow(DownLoadConfig.HotFixDirCombinPath, file) ?? throw new InvalidDataException($"'{file}' leads out of its folder.");

    /// <summary>Whether the file at a path is this one, as far as its digests are known.</summary>
    public bool Fits(string path, out string currmd5)
    {
        using IncrementalHash weak = IncrementalHash.CreateHash(HashAlgorithmName.MD5), strong = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        using FileStream stream = new(path, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
        byte[] part = new byte[1 << 17];
        for (int size; (size = stream.Read(part)) > 0;)
        {
            weak.AppendData(part, 0, size);
            strong.AppendData(part, 0, size);
        }
        currmd5 = Convert.ToHexString(weak.GetHashAndReset());
        return (md5 == "" || md5 == currmd5) && (sha256 == "" || sha256 == Convert.ToHexString(strong.GetHashAndReset()));
    }
}
