using Velmora.BasicLib.Download;

namespace Velmora.Content.Publish;

/// <summary>The versions of a program, as its packaged content tells them.</summary>
/// <param name="Content">The version of the content that comes with it.</param>
/// <param name="Installation">The version of the program itself.</param>
/// <param name="List">The number of the resource list that would belong to it.</param>
public sealed record ProgramVersion(Version Content, string Installation, int List)
{
    public static ProgramVersion Read(string packagedFolder) =>
        File.ReadAllText(Path.Combine(packagedFolder, "Local/Config/Version.txt")).Trim().Split('|') is [string first, string number, string installation, string last, ..]
            && Version.TryParse(first, out Version? content) && int.TryParse(number, out _) && Version.TryParse(installation, out _) && int.TryParse(last, out int list)
            ? new ProgramVersion(content, installation, list)
            : throw new InvalidDataException("content/local/Config/Version.txt(1): it must be like 1.0.0|100|1.0.0|1: the content's version, the same as a number, the program's version, the number of the resource list.");

    /// <summary>Gives the built content what a program needs to recognise updates: its own version, and the key of those who publish.</summary>
    public static void Package(string packagedFolder, SigningKey key)
    {
        Write(Path.Combine("StreamingAssets", DownLoadConfig.DOWNVERSION), $"version={Read(packagedFolder).Content}\n");
        Write(PublisherKey.ASSET + ".txt", key.PublicHalf);

        void Write(string file, string text)
        {
            string path = Path.Combine(packagedFolder, file);
            if (!File.Exists(path) || File.ReadAllText(path) != text)
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.WriteAllText(path, text);
            }
        }
    }
}
