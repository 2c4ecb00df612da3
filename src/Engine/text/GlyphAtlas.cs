using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>A glyph's picture in the atlas. Corner and size are pixels; the corner is measured from where the glyph stands on its line.</summary>
internal readonly record struct GlyphPicture(Texture? Page, Rect Uv, Vector2 Corner, Vector2 Size);

/// <summary>
/// The pictures of all glyphs in use, drawn at the very size in which they are seen. When there is no more room,
/// whoever draws texts clears it and begins anew.
/// </summary>
[SetUpOnce]
internal static class GlyphAtlas
{
    /// <summary>Glyphs can stand on quarters of a pixel.</summary>
    public const int Phases = 4;

    // Of each kind: one byte a pixel is enough for glyphs without colours of their own.
    private const int MostPages = 2;

    // In bytes.
    private const long FontCache = 256 * 1024;

    private static readonly Dictionary<Key, GlyphPicture> s_pictures = [];
    private static readonly List<Page> s_pages = [];
    private static int s_pageSize;
    private static readonly SKPaint s_fill = new() { Color = SKColors.White, IsAntialias = true };
    private static readonly SKPaint s_outline = new() { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round };

    private readonly record struct Key(FontFace Face, ushort Glyph, float Pixels, int Phase, float Outline);

    /// <summary>Whether glyphs are missing for want of room, so that the atlas has to be cleared and all texts drawn again.</summary>
    public static bool IsFull { get; private set; }

    /// <summary>The page whose first pixels are white, for plain colour beside the glyphs.</summary>
    public static Texture Plain => FirstPage.Texture;

    /// <summary>A place on <see cref="Plain"/> that is white all around.</summary>
    public static Vector2 PlainUv => new(2f / FirstPage.Texture.Width);

    /// <param name="face">The font.</param>
    /// <param name="glyph">The glyph's number in it.</param>
    /// <param name="pixels">The font size in pixels.</param>
    /// <param name="phase">How many quarters of a pixel the glyph stands to the right of a whole one.</param>
    /// <param name="outline">By how many pixels it is thickened on every side.</param>
    public static GlyphPicture Get(FontFace face, ushort glyph, float pixels, int phase, float outline)
    {
        Key key = new(face, glyph, pixels, phase, outline);
        if (!s_pictures.TryGetValue(key, out GlyphPicture picture) && !IsFull)
        {
            s_pictures[key] = picture = Draw(key);
        }
        return picture;
    }

    public static void Clear()
    {
        s_pictures.Clear();
        if (s_pageSize == SizeForScreen)
        {
            s_pages.ForEach(static page => page.Clear());
        }
        else
        {
            s_pages.ForEach(static page => page.Dispose());
            s_pages.Clear();
        }
        IsFull = false;
    }

    // Small pictures have small glyphs.
    private static int SizeForScreen => Screen.Size.X > 720 ? 2048 : 1024;

    private static Page FirstPage
    {
        get
        {
            if (s_pages.Count == 0)
            {
                s_pageSize = SizeForScreen;
                // Each glyph is drawn once, so nobody else has to remember it.
                SKGraphics.SetFontCacheLimit(FontCache);
                s_pages.Add(new Page(hasColors: false));
            }
            return s_pages[0];
        }
    }

    private static GlyphPicture Draw(in Key key)
    {
        using SKFont font = new(key.Face.Typeface, key.Pixels)
        {
            Subpixel = true,
            Hinting = SKFontHinting.Slight,
            Edging = SKFontEdging.Antialias,
            Embolden = key.Face.IsEmboldened,
        };
        SKPaint paint = key.Outline > 0f ? s_outline : s_fill;
        s_outline.StrokeWidth = key.Outline * 2f;
        Span<SKRect> bounds = stackalloc SKRect[1];
        font.GetGlyphWidths([key.Glyph], default, bounds, paint);
        if (bounds[0].IsEmpty)
        {
            return default;
        }
        // Room for the phase and for soft edges.
        int left = (int)MathF.Floor(bounds[0].Left) - 1, top = (int)MathF.Floor(bounds[0].Top) - 1;
        int width = (int)MathF.Ceiling(bounds[0].Right) + 2 - left, height = (int)MathF.Ceiling(bounds[0].Bottom) + 1 - top;
        _ = FirstPage;
        int count = 0;
        foreach (Page page in s_pages)
        {
            if (page.Texture.IsMask == key.Face.HasColors)
            {
                continue;
            }
            count++;
            if (page.Take(width, height, out int x, out int y))
            {
                return page.Draw(key, font, paint, new SKRectI(x, y, x + width, y + height), left, top);
            }
        }
        if (count == MostPages)
        {
            IsFull = true;
            return default;
        }
        s_pages.Add(new Page(key.Face.HasColors));
        return Draw(key);
    }

    /// <summary>A texture that is filled in shelves of glyphs of like height.</summary>
    private sealed class Page : IDisposable
    {
        private readonly List<(int Top, int Height, int Used)> _shelves = [];
        private readonly SKBitmap _bitmap = new();
        private readonly SKCanvas _canvas;
        private int _bottom;

        public Page(bool hasColors)
        {
            byte[] pixels = GC.AllocateArray<byte>(s_pageSize * s_pageSize * (hasColors ? 4 : 1), pinned: true);
            Texture = new Texture(s_pageSize, s_pageSize, pixels, isMask: !hasColors) { Name = "Glyphs" };
            _bitmap.InstallPixels(new SKImageInfo(s_pageSize, s_pageSize, hasColors ? SKColorType.Rgba8888 : SKColorType.Alpha8, SKAlphaType.Premul), Marshal.UnsafeAddrOfPinnedArrayElement(pixels, 0));
            _canvas = new SKCanvas(_bitmap);
            Clear();
        }

        public Texture Texture { get; }

        public void Dispose()
        {
            _canvas.Dispose();
            _bitmap.Dispose();
        }

        public void Clear()
        {
            _canvas.Clear(SKColors.Transparent);
            _canvas.DrawRect(0f, 0f, 4f, 4f, s_fill);
            _shelves.Clear();
            _bottom = 5;
            Texture.Changed();
        }

        /// <summary>Finds room for a glyph, with a free pixel beside and below it.</summary>
        public bool Take(int width, int height, out int x, out int y)
        {
            foreach (ref (int Top, int Height, int Used) shelf in CollectionsMarshal.AsSpan(_shelves))
            {
                if (height <= shelf.Height && height * 4 >= shelf.Height * 3 && shelf.Used + width < s_pageSize)
                {
                    (x, y) = (shelf.Used, shelf.Top);
                    shelf.Used += width + 1;
                    return true;
                }
            }
            (x, y) = (0, _bottom);
            if (_bottom + height >= s_pageSize || width >= s_pageSize)
            {
                return false;
            }
            _shelves.Add((_bottom, height, width + 1));
            _bottom += height + 1;
            return true;
        }

        public GlyphPicture Draw(in Key key, SKFont font, SKPaint paint, SKRectI place, int left, int top)
        {
            using SKTextBlob glyph = SKTextBlob.Create(MemoryMarshal.AsBytes([key.Glyph]), SKTextEncoding.GlyphId, font)!;
            _canvas.DrawText(glyph, place.Left - left + (float)key.Phase / Phases, place.Top - top, paint);
            Texture.Changed(place.Top, place.Height);
            return new GlyphPicture(
                Texture,
                new Rect((float)place.Left / s_pageSize, (float)place.Top / s_pageSize, (float)place.Width / s_pageSize, (float)place.Height / s_pageSize),
                new Vector2(left, -top - place.Height),
                new Vector2(place.Width, place.Height));
        }
    }
}
