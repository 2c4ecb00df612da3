using Velmora.Engine;

namespace Velmora.Content;

internal static class WholeFile
{
    /// <summary>Writes a file that others may be reading: a game, a test or a web server finds the old one or the new one, never a part.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path + ".new", bytes);
        SafeFile.Move(path + ".new", path);
    }
}
