using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A picture: rows of four bytes a pixel from the top, colours multiplied by their alpha.</summary>
public sealed class Texture : EngineObject
{
    private (int First, int Count) _changedRows;

    public Texture(int width, int height, byte[]? pixels = null)
    {
        Width = width;
        Height = height;
        Pixels = pixels ?? new byte[width * height * 4];
        if (Pixels.Length != width * height * 4)
        {
            throw new ArgumentException($"{width} x {height} pixels take {width * height * 4} bytes, not {Pixels.Length}.");
        }
    }

    /// <summary>A white square picture whose alpha is given for each place, x and y reaching from -1 to 1.</summary>
    public static Texture Paint(int size, Func<float, float, float> alpha, bool isRepeating = false)
    {
        Texture texture = new(size, size) { IsRepeating = isRepeating };
        for (int i = 0; i < size * size; i++)
        {
            float x = (i % size + 0.5f) * 2f / size - 1f, y = 1f - (i / size + 0.5f) * 2f / size;
            texture.Pixels.AsSpan(i * 4, 4).Fill((byte)(Maths.Clamp01(alpha(x, y)) * 255f + 0.5f));
        }
        return texture;
    }

    public int Width { get; }

    public int Height { get; }

    public byte[] Pixels { get; }

    /// <summary>Whether pixels blend into each other when the picture is drawn larger or smaller.</summary>
    public bool IsSmooth { get; init; } = true;

    /// <summary>Whether the picture repeats beyond its edges.</summary>
    public bool IsRepeating { get; init; }

    /// <summary>Counts the changes of <see cref="Pixels"/>; whoever draws the picture copies it again when this has moved.</summary>
    public int Version { get; private set; }

    /// <summary>Says that pixels were changed in place.</summary>
    public void Changed() => Changed(0, Height);

    /// <summary>Says that pixels were changed in some rows only, which costs less to draw.</summary>
    public void Changed(int firstRow, int rowCount)
    {
        Version++;
        _changedRows = _changedRows.Count == 0 ? (firstRow, rowCount) : Join(_changedRows, (firstRow, rowCount));
    }

    /// <summary>The rows in which something changed since the last call.</summary>
    internal (int First, int Count) TakeChangedRows()
    {
        (int, int) rows = _changedRows;
        _changedRows = default;
        return rows;
    }

    private static (int First, int Count) Join((int First, int Count) a, (int First, int Count) b)
    {
        int first = Math.Min(a.First, b.First);
        return (first, Math.Max(a.First + a.Count, b.First + b.Count) - first);
    }

    /// <summary>Writes the picture as a PNG file; folders that are missing are made.</summary>
    public unsafe void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        fixed (byte* pixels = Pixels)
        {
            using SKPixmap map = new(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)pixels);
            using SKData file = map.Encode(SKEncodedImageFormat.Png, 100) ?? throw new IOException($"'{path}' cannot be encoded.");
            using FileStream stream = File.Create(path);
            file.SaveTo(stream);
        }
    }
}
