using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Draws a text out of the glyph atlas: first its shadow, then its outline, then itself. Upright text of the canvas's
/// own scale stands on whole pixels; turned or scaled text stretches the glyphs it has.
/// </summary>
internal readonly ref struct TextPainter
{
    /// <summary>Larger letters are stretched; each would fill a good part of the atlas.</summary>
    private const float LargestPixels = 256f;

    private readonly Text _text;
    private readonly TextBlock _block;
    private readonly CanvasPen _pen;
    private readonly float _scale;
    private readonly float _pixelsPerUnit;
    private readonly Vector2 _right;
    private readonly Vector2 _up;
    private readonly bool _isUpright;

    public TextPainter(Text text, TextBlock block, float scale, CanvasPen pen)
    {
        (_text, _block, _scale, _pen) = (text, block, scale, pen);
        Matrix3x2 m = pen.ToPixels;
        // While something grows or shrinks for a moment, its glyphs are stretched instead of drawn in every size:
        // their sizes lie a factor of 1.4 apart.
        float elementScale = MathF.Sqrt(MathF.Abs(m.GetDeterminant())) / pen.ScaleFactor;
        _pixelsPerUnit = pen.ScaleFactor * MathF.Pow(2f, MathF.Round(MathF.Log2(elementScale) * 2f) / 2f);
        _right = new Vector2(m.M11, m.M12) / _pixelsPerUnit;
        _up = new Vector2(m.M21, m.M22) / _pixelsPerUnit;
        _isUpright = Vector2.DistanceSquared(_right, Vector2.UnitX) < 1e-6f && Vector2.DistanceSquared(_up, Vector2.UnitY) < 1e-6f;
    }

    /// <param name="corner">The upper left corner of the lines in the element's space.</param>
    public void Paint(Vector2 corner)
    {
        float outline = _text.OutlineWidth;
        if (_text.ShadowOffset != Vector2.Zero)
        {
            Pass(corner + _text.ShadowOffset, outline, _text.ShadowColor);
        }
        if (outline > 0f)
        {
            Pass(corner, outline, _text.OutlineColor);
        }
        Pass(corner, 0f, null);
    }

    /// <summary>Draws all glyphs once, in one colour or in their own.</summary>
    private void Pass(Vector2 corner, float outline, Color? only)
    {
        float width = _text.RectTransform.Size.X;
        float outlinePixels = MathF.Round(outline * _pixelsPerUnit * 4f) / 4f;
        foreach (ref readonly TextLine line in _block.Lines)
        {
            Vector2 at = corner + new Vector2((width - line.Width * _scale) * _text.Alignment.Share().X, -line.Baseline * _scale);
            if (!_pen.Shows(at.Y - line.Height * _scale, at.Y + line.Height * _scale))
            {
                continue;
            }
            int run = -1;
            TextStyle style = default;
            uint color = 0;
            foreach (ref readonly TextGlyph glyph in _block.Glyphs.Slice(line.First, line.Count))
            {
                if (glyph.Run != run)
                {
                    run = glyph.Run;
                    style = _block.Runs[run].Style;
                    color = ColorOf(style, only);
                }
                if (style.Picture != null)
                {
                    if (only is null)
                    {
                        DrawPicture(style, at);
                    }
                }
                else if (!glyph.IsSpace)
                {
                    Draw(glyph, at + glyph.Offset * _scale, style.Size, outlinePixels, color);
                }
                if (style.IsUnderlined)
                {
                    Underline(at, glyph.Advance * _scale, style.Size, outlinePixels, color);
                }
                at.X += glyph.Advance * _scale;
            }
            if (line.HasDots)
            {
                DrawDots(line, at, outlinePixels, only);
            }
        }
    }

    private void DrawDots(in TextLine line, Vector2 at, float outline, Color? only)
    {
        TextGlyph dots = _block.Dots(line.First);
        TextStyle style = _block.Runs[dots.Run].Style;
        for (int i = 0; i < 3; i++)
        {
            Draw(dots, at, style.Size, outline, ColorOf(style, only));
            at.X += dots.Advance * _scale / 3f;
        }
    }

    private uint ColorOf(in TextStyle style, Color? only)
    {
        Color own = _text.Color;
        return _pen.Pack((only ?? style.Color) is { } special ? special.WithAlpha(special.A * own.A) : own);
    }

    private void Draw(in TextGlyph glyph, Vector2 at, float size, float outline, uint color)
    {
        Vector2 pixel = Vector2.Transform(at, _pen.ToPixels);
        float fontPixels = MathF.Round(size * _scale * _pixelsPerUnit * 4f) / 4f, stretch = 1f;
        int phase = 0;
        if (fontPixels > LargestPixels)
        {
            (stretch, outline, fontPixels) = (fontPixels / LargestPixels, outline * LargestPixels / fontPixels, LargestPixels);
        }
        if (_isUpright)
        {
            // Large letters lose nothing on whole pixels, and take room.
            int phases = fontPixels < 40f ? GlyphAtlas.Phases : 1;
            int steps = (int)MathF.Floor(pixel.X * phases + 0.5f);
            int whole = (int)MathF.Floor((float)steps / phases);
            phase = steps - whole * phases;
            pixel = new Vector2(whole, MathF.Round(pixel.Y));
        }
        GlyphPicture picture = GlyphAtlas.Get(glyph.Face, glyph.Id, fontPixels, phase, outline);
        if (picture.Page != null)
        {
            _pen.Use(picture.Page);
            (Vector2 right, Vector2 up) = (_right * stretch, _up * stretch);
            _pen.PixelQuad(pixel + right * picture.Corner.X + up * picture.Corner.Y, right * picture.Size.X, up * picture.Size.Y, picture.Uv, color);
        }
    }

    /// <summary>Draws a picture with its middle where that of the letters is.</summary>
    private void DrawPicture(in TextStyle style, Vector2 at)
    {
        Sprite picture = style.Picture!;
        float height = style.Size * TextBlock.PictureHeight * _scale * _pixelsPerUnit;
        Vector2 corner = Vector2.Transform(at + new Vector2(0f, style.Size * _scale * (TextBlock.MiddleHeight - TextBlock.PictureHeight / 2f)), _pen.ToPixels);
        _pen.Use(picture.Texture);
        Rect uv = picture.Uv(new Rect(0f, 0f, picture.Size.X, picture.Size.Y));
        _pen.PixelQuad(corner, _right * height * picture.Size.X / picture.Size.Y, _up * height, uv, _pen.Pack(Color.White.WithAlpha(_text.Color.A)));
    }

    private void Underline(Vector2 at, float advance, float size, float outline, uint color)
    {
        float fontPixels = size * _scale * _pixelsPerUnit;
        float thickness = MathF.Max(MathF.Round(fontPixels * 0.06f), 1f) + outline * 2f;
        Vector2 left = Vector2.Transform(at, _pen.ToPixels), right = Vector2.Transform(at + new Vector2(advance, 0f), _pen.ToPixels);
        if (_isUpright)
        {
            left = new Vector2(MathF.Round(left.X), MathF.Round(left.Y));
            right = new Vector2(MathF.Round(right.X), left.Y);
        }
        _pen.Use(GlyphAtlas.Plain);
        Rect white = new(GlyphAtlas.PlainUv.X, GlyphAtlas.PlainUv.Y, 0f, 0f);
        _pen.PixelQuad(left - _up * (MathF.Round(fontPixels * 0.12f) + thickness - outline), right - left, _up * thickness, white, color);
    }
}
