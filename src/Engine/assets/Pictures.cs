using System.Globalization;
using System.IO.Compression;
using System.Numerics;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>Reads textures and sprite sheets.</summary>
internal static class Pictures
{
    public static Texture ReadTexture(AssetFile file) => Decode(file.Bytes);

    /// <summary>A sheet is a ZIP of "picture.png" and "sprites.txt", whose lines are "x y width height left bottom right top name" in pixels.</summary>
    public static SpriteSheet ReadSheet(AssetFile file)
    {
        using ZipArchive archive = new(new MemoryStream(file.Bytes));
        Texture texture = Decode(Zip.Read(archive, "picture.png"));
        List<Sprite> sprites = [];
        foreach (string line in new TextAsset(Zip.Read(archive, "sprites.txt")).Text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = line.Split(' ', 9);
            float[] n = [.. parts.Take(8).Select(part => float.Parse(part, CultureInfo.InvariantCulture))];
            sprites.Add(new Sprite(texture, new Rect(n[0], n[1], n[2], n[3]), new Vector4(n[4], n[5], n[6], n[7])) { Name = parts[8].TrimEnd() });
        }
        return new SpriteSheet(texture, sprites);
    }

    public static Texture Decode(byte[] png)
    {
        byte[] pixels = Decode(png, out int width, out int height);
        return new Texture(width, height, pixels) { Reread = () => Decode(png, out _, out _) };
    }

    private static byte[] Decode(byte[] png, out int width, out int height)
    {
        using SKCodec codec = SKCodec.Create(new MemoryStream(png)) ?? throw new InvalidDataException("it is no picture.");
        (width, height) = (codec.Info.Width, codec.Info.Height);
        SKCodecResult result = codec.GetPixels(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), out byte[] pixels);
        return result == SKCodecResult.Success ? pixels : throw new InvalidDataException($"the picture is damaged ({result}).");
    }
}
