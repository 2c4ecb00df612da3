using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A picture: rows of pixels from the top, four bytes each, colours multiplied by their alpha. A mask has one byte for each.</summary>
public sealed class Texture : EngineObject
{
    // Smaller ones are not worth the time that it takes to read them again.
    private const int LargeSize = 1 << 19;

    private (int First, int Count) _changedRows;
    private byte[]? _pixels;
    private Outline? _outline;

    public Texture(int width, int height, byte[]? pixels = null, bool isMask = false)
    {
        (Width, Height, IsMask) = (width, height, isMask);
        int size = width * height * (isMask ? 1 : 4);
        _pixels = pixels ?? new byte[size];
        if (_pixels.Length != size)
        {
            throw new ArgumentException($"{width} x {height} pixels take {size} bytes, not {_pixels.Length}.");
        }
    }

    /// <summary>A white square picture whose alpha is given for each place, x and y reaching from -1 to 1.</summary>
    public static Texture Paint(int size, Func<float, float, float> alpha)
    {
        Texture texture = new(size, size);
        for (int i = 0; i < size * size; i++)
        {
            float x = (i % size + 0.5f) * 2f / size - 1f, y = 1f - (i / size + 0.5f) * 2f / size;
            texture.Pixels.AsSpan(i * 4, 4).Fill((byte)(Maths.Clamp01(alpha(x, y)) * 255f + 0.5f));
        }
        return texture;
    }

    public int Width { get; }

    public int Height { get; }

    public byte[] Pixels => _pixels ??= Reread!();

    /// <summary>Whether each pixel is only an alpha, of white.</summary>
    public bool IsMask { get; }

    /// <summary>Reads the pixels anew from where they came, so that large ones need not be kept beside their copy on the graphics card.</summary>
    internal Func<byte[]>? Reread { get; init; }

    /// <summary>Where there is anything to be seen.</summary>
    internal Outline Outline => _outline ??= new Outline(this);

    /// <summary>Counts the changes of <see cref="Pixels"/>; whoever draws the picture copies it again when this has moved.</summary>
    public int Version { get; private set; }

    /// <summary>Says that pixels were changed in place.</summary>
    public void Changed() => Changed(0, Height);

    /// <summary>Says that pixels were changed in some rows only, which costs less to draw.</summary>
    public void Changed(int firstRow, int rowCount)
    {
        Version++;
        _outline = null;
        _changedRows = _changedRows.Count == 0 ? (firstRow, rowCount) : Join(_changedRows, (firstRow, rowCount));
    }

    /// <summary>Gives back the room of pixels that can be read anew.</summary>
    internal void LetGoOfPixels()
    {
        if (Reread is not null && Version == 0 && _pixels is { Length: > LargeSize })
        {
            _pixels = null;
        }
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
            using SKPixmap map = new(new SKImageInfo(Width, Height, IsMask ? SKColorType.Alpha8 : SKColorType.Rgba8888, SKAlphaType.Premul), (nint)pixels);
            using SKData file = map.Encode(SKEncodedImageFormat.Png, 100) ?? throw new IOException($"'{path}' cannot be encoded.");
            using FileStream stream = File.Create(path);
            file.SaveTo(stream);
        }
    }
}
