using System.IO.Compression;
using SkiaSharp;

namespace Velmora.Engine.Tests;

/// <summary>A folder of packaged content for one test, in place of the game's own.</summary>
internal sealed class PackagedFiles : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("velmora-");

    public void Add(string path, byte[] bytes)
    {
        string file = Path.Combine(_folder.FullName, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
        Resources.Folder = _folder.FullName;
    }

    public void Add(string path, string text) => Add(path, System.Text.Encoding.UTF8.GetBytes(text));

    public void Dispose() => _folder.Delete(recursive: true);

    /// <summary>A PNG whose upper left pixel is half see-through red; the others are green.</summary>
    public static byte[] Picture(int width, int height)
    {
        using SKBitmap bitmap = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        bitmap.Erase(SKColors.Lime);
        bitmap.SetPixel(0, 0, new SKColor(255, 0, 0, 128));
        using SKData data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>A sprite sheet with these lines.</summary>
    public static byte[] Sheet(params string[] sprites)
    {
        using MemoryStream bytes = new();
        using (ZipArchive archive = new(bytes, ZipArchiveMode.Create, leaveOpen: true))
        {
            Write("picture.png", Picture(8, 8));
            Write("sprites.txt", System.Text.Encoding.UTF8.GetBytes(string.Join("\n", sprites)));

            void Write(string name, byte[] content)
            {
                using Stream entry = archive.CreateEntry(name).Open();
                entry.Write(content);
            }
        }
        return bytes.ToArray();
    }
}
