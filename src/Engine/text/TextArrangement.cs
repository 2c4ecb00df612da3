using System.Numerics;

namespace Velmora.Engine;

/// <summary>A text element's glyphs in its rectangle, calculated on demand and cached until text, style or size change.</summary>
internal sealed class TextArrangement(Text text)
{
    private readonly TextBlock _block = new();
    private bool _isShaped;
    private float _preferredWidth;
    private (Room Room, float Height) _preferredHeight;
    private Room _arrangedFor;
    private float _scale = 1f;

    /// <summary>All that decides where lines end, apart from the text itself.</summary>
    private record struct Room(Vector2 Size, float LineSpacing, TextFit Fit, float SmallestSize);

    public float PreferredWidth
    {
        get
        {
            Shape();
            if (float.IsNaN(_preferredWidth))
            {
                _arrangedFor = default;
                _block.Break(float.PositiveInfinity, text.LineSpacing);
                _preferredWidth = _block.Text.Length == 0 ? 0f : _block.Size.X;
            }
            return _preferredWidth;
        }
    }

    public float PreferredHeight
    {
        get
        {
            Shape();
            Room room = new(new Vector2(LineWidth, 0f), text.LineSpacing, TextFit.Overflow, 0f);
            if (_preferredHeight.Room != room)
            {
                _arrangedFor = default;
                _block.Break(LineWidth, text.LineSpacing);
                _preferredHeight = (room, _block.Text.Length == 0 ? 0f : _block.Size.Y);
            }
            return _preferredHeight.Height;
        }
    }

    private float LineWidth => text.Wraps ? text.RectTransform.Size.X : float.PositiveInfinity;

    /// <summary>Drops the cache after a change of the text or its style.</summary>
    public void Forget() => _isShaped = false;

    public void Paint(CanvasPen pen)
    {
        Arrange();
        new TextPainter(text, _block, _scale, pen).Paint(Corner);
    }

    /// <summary>The value of the link under a point of the element's space, or null.</summary>
    public string? LinkAt(Vector2 point)
    {
        Arrange();
        int glyph = GlyphAt(point, out _, out bool isOn);
        int link = isOn ? _block.Runs[_block.Glyphs[glyph].Run].Style.Link : -1;
        return link < 0 ? null : _block.Links[link];
    }

    public int IndexAt(Vector2 point)
    {
        Arrange();
        int glyph = GlyphAt(point, out bool isRightHalf, out _);
        return IndexOf(isRightHalf ? glyph + 1 : glyph);
    }

    public Rect CaretAt(int index)
    {
        Arrange();
        foreach (ref readonly TextLine line in _block.Lines)
        {
            int end = line.First + line.Count;
            bool isLast = end >= _block.Glyphs.Length;
            if (!isLast && IndexOf(end) < index + (_block.Glyphs[end].IsLineEnd ? 0 : 1))
            {
                continue;
            }
            float x = 0f;
            for (int i = line.First; i < end && _block.Glyphs[i].Index < index; i++)
            {
                x += _block.Glyphs[i].Advance;
            }
            Vector2 start = LineStart(line);
            return new Rect(start.X + x * _scale, start.Y - line.Height * _scale, 0f, line.Height * _scale);
        }
        return default;
    }

    private int IndexOf(int glyph) => glyph < _block.Glyphs.Length ? _block.Glyphs[glyph].Index : _block.Text.Length;

    /// <summary>The upper left corner of all lines in the element's space.</summary>
    private Vector2 Corner
    {
        get
        {
            Rect rect = text.RectTransform.Rect;
            return new Vector2(rect.X, rect.YMax - (rect.Height - _block.Size.Y * _scale) * (1f - text.Alignment.Share().Y));
        }
    }

    /// <summary>The upper left corner of a line in the element's space.</summary>
    private Vector2 LineStart(in TextLine line) =>
        Corner + new Vector2((text.RectTransform.Size.X - line.Width * _scale) * text.Alignment.Share().X, -line.Top * _scale);

    /// <summary>The glyph nearest to a point on the line nearest to it; one past the line where the point lies behind.</summary>
    private int GlyphAt(Vector2 point, out bool isRightHalf, out bool isOn)
    {
        (isRightHalf, isOn) = (false, false);
        ReadOnlySpan<TextLine> lines = _block.Lines;
        int row = 0;
        while (row + 1 < lines.Length && point.Y < LineStart(lines[row + 1]).Y)
        {
            row++;
        }
        ref readonly TextLine line = ref lines[row];
        Vector2 start = LineStart(line);
        float x = (point.X - start.X) / _scale;
        bool isOnLine = point.Y <= start.Y && point.Y > start.Y - line.Height * _scale;
        int glyph = line.First, end = line.First + line.Count;
        for (; glyph < end; glyph++)
        {
            float advance = _block.Glyphs[glyph].Advance;
            if (x < advance)
            {
                isRightHalf = x > advance / 2f;
                isOn = isOnLine && x >= 0f;
                break;
            }
            x -= advance;
        }
        return glyph;
    }

    private void Shape()
    {
        if (_isShaped)
        {
            return;
        }
        _isShaped = true;
        _block.Runs.Clear();
        _block.Links.Clear();
        _block.Shape(text.Read(new TextStyle(text.FontSize, text.IsBold), _block.Runs, _block.Links));
        _preferredWidth = float.NaN;
        _preferredHeight = default;
        _arrangedFor = default;
    }

    private void Arrange()
    {
        Shape();
        Vector2 size = text.RectTransform.Size;
        Room room = new(new Vector2(LineWidth, size.Y), text.LineSpacing, text.Fit, text.SmallestSize);
        if (room == _arrangedFor)
        {
            return;
        }
        _arrangedFor = room;
        _scale = 1f;
        _block.Break(LineWidth, text.LineSpacing);
        if (text.Fit == TextFit.Shrink && !Fits(size))
        {
            Shrink(size);
        }
        else if (text.Fit == TextFit.Dots)
        {
            _block.Cut(size);
        }
    }

    private bool Fits(Vector2 size) => !_block.HasTornWord && _block.Size.X * _scale <= size.X + 0.05f && _block.Size.Y * _scale <= size.Y + 0.05f;

    /// <summary>Finds the largest whole font size that fits.</summary>
    private void Shrink(Vector2 size)
    {
        int low = (int)MathF.Min(text.SmallestSize, text.FontSize), high = (int)text.FontSize;
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            BreakAt(middle);
            if (Fits(size))
            {
                low = middle;
            }
            else
            {
                high = middle - 1;
            }
        }
        BreakAt(low);
    }

    private void BreakAt(int fontSize)
    {
        _scale = fontSize / text.FontSize;
        _block.Break(LineWidth / _scale, text.LineSpacing);
    }
}
