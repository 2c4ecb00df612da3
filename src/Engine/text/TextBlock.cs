using System.Numerics;
using System.Runtime.InteropServices;
using System.Text;

namespace Velmora.Engine;

/// <summary>A glyph of a text, in units of the canvas.</summary>
internal record struct TextGlyph(FontFace Face, ushort Id, float Advance, Vector2 Offset, int Index, int Run)
{
    /// <summary>Whether a line may end before it.</summary>
    public bool MayBreakBefore { get; set; }

    public bool IsSpace { get; init; }

    public bool IsLineEnd { get; init; }
}

/// <summary>Glyphs in a line; what is measured from the text's top grows downward.</summary>
internal record struct TextLine(int First, int Count, float Width, float Height, float Top)
{
    /// <summary>Whether the line ends in dots because more text had no room.</summary>
    public bool HasDots { get; set; }

    public readonly float Baseline => Top + Height / 2f + TextBlock.MiddleHeight * Height / TextBlock.LineHeight;
}

/// <summary>
/// A text as glyphs in lines. It is shaped once, and broken into lines again when its room changes; lengths follow
/// from the font's outlines alone, so they are the same with and without a window.
/// </summary>
internal sealed class TextBlock
{
    /// <summary>The height of a line in parts of its font size, the same for every font.</summary>
    public const float LineHeight = 1.3f;

    /// <summary>How far above the baseline the middle of Chinese characters and of capitals lies, in parts of their size, for every font alike.</summary>
    public const float MiddleHeight = 0.37f;

    /// <summary>The height of a picture between the letters in parts of their size.</summary>
    public const float PictureHeight = 1.15f;

    /// <summary>What rounding may add to a line that was measured before.</summary>
    private const float Tolerance = 0.02f;

    private readonly List<TextGlyph> _glyphs = [];
    private readonly List<TextLine> _lines = [];

    public string Text { get; private set; } = "";

    public List<TextRun> Runs { get; } = [];

    public List<string> Links { get; } = [];

    public ReadOnlySpan<TextGlyph> Glyphs => CollectionsMarshal.AsSpan(_glyphs);

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);

    /// <summary>The text's size on its present lines.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>Whether a word was too long for a line and goes on in the next one.</summary>
    public bool HasTornWord { get; private set; }

    /// <summary>Turns the text into glyphs. <see cref="Runs"/> and <see cref="Links"/> must fit it already.</summary>
    public void Shape(string text)
    {
        Text = text;
        _glyphs.Clear();
        ReadOnlySpan<char> rest = text;
        int run = 0;
        Rune before = default;
        bool stayedTogether = false;
        for (int at = 0; at < text.Length;)
        {
            while (run + 1 < Runs.Count && Runs[run + 1].Start <= at)
            {
                run++;
            }
            TextStyle style = Runs[run].Style;
            int end = run + 1 < Runs.Count ? Runs[run + 1].Start : text.Length;
            Rune.DecodeFromUtf16(rest[at..], out Rune first, out int length);
            if (first.Value is '\n' or '\r')
            {
                if (first.Value == '\n')
                {
                    _glyphs.Add(new TextGlyph(Fonts.For(new Rune(' '), style.IsBold), 0, 0f, default, at, run) { IsLineEnd = true });
                }
                (before, at) = (default, at + 1);
                continue;
            }
            FontFace face = Fonts.For(first, style.IsBold);
            bool mayBreak = before != default && !(stayedTogether && style.StaysTogether) && LineRules.MayBreak(before, first);
            if (style.Picture != null)
            {
                float width = style.Size * PictureHeight * style.Picture.Size.X / style.Picture.Size.Y;
                _glyphs.Add(new TextGlyph(face, 0, width, default, at, run) { MayBreakBefore = mayBreak });
                (before, stayedTogether, at) = (first, style.StaysTogether, at + length);
                continue;
            }
            int wordEnd = at + length;
            Rune last = first;
            while (wordEnd < end && Rune.DecodeFromUtf16(rest[wordEnd..], out Rune next, out int nextLength) == System.Buffers.OperationStatus.Done
                && LineRules.AreOneWord(last, next) && Fonts.For(next, style.IsBold) == face)
            {
                (last, wordEnd) = (next, wordEnd + nextLength);
            }
            _ = Rune.DecodeFromUtf16(rest[wordEnd..], out Rune after, out _);
            ReadOnlySpan<ShapedGlyph> word = LineRules.IsNarrow(first, before, after) ? face.ShapeNarrow(text[at]) : face.Shape(rest[at..wordEnd]);
            AddWord(face, word, at, run, style.Size, LineRules.IsSpace(first), mayBreak);
            (before, stayedTogether, at) = (last, style.StaysTogether, wordEnd);
        }
    }

    /// <summary>Puts the glyphs into lines no wider than this.</summary>
    public void Break(float width, float lineSpacing)
    {
        _lines.Clear();
        HasTornWord = false;
        int first = 0, mayEnd = 0;
        float reached = 0f;
        for (int i = 0; i < _glyphs.Count; i++)
        {
            ref readonly TextGlyph glyph = ref Glyphs[i];
            if (glyph.IsLineEnd)
            {
                AddLine(first, i, lineSpacing);
                (first, mayEnd, reached) = (i + 1, i + 1, 0f);
                continue;
            }
            mayEnd = glyph.MayBreakBefore ? i : mayEnd;
            reached += glyph.Advance;
            if (reached > width + Tolerance && i > first && !glyph.IsSpace)
            {
                bool isTorn = mayEnd <= first;
                HasTornWord |= isTorn;
                int end = isTorn ? i : mayEnd;
                AddLine(first, end, lineSpacing);
                (first, mayEnd, reached) = (end, end, 0f);
                i = end - 1;
            }
        }
        AddLine(first, _glyphs.Count, lineSpacing);
        Measure();
    }

    /// <summary>Leaves out what has no room and lets dots stand for it.</summary>
    public void Cut(Vector2 room)
    {
        int fitting = _lines.Count;
        while (fitting > 1 && _lines[fitting - 1].Top + _lines[fitting - 1].Height > room.Y + Tolerance)
        {
            fitting--;
        }
        bool leavesOut = fitting < _lines.Count;
        _lines.RemoveRange(fitting, _lines.Count - fitting);
        for (int i = 0; i < _lines.Count; i++)
        {
            TextLine line = _lines[i];
            if (line.Width > room.X + Tolerance || (leavesOut && i == _lines.Count - 1))
            {
                _lines[i] = EndInDots(line, room.X);
            }
        }
        Measure();
    }

    private TextLine EndInDots(TextLine line, float room)
    {
        float width = Dots(line.First).Advance;
        foreach (ref readonly TextGlyph glyph in Glyphs.Slice(line.First, line.Count))
        {
            width += glyph.Advance;
        }
        while (line.Count > 0 && (width > room || Glyphs[line.First + line.Count - 1].IsSpace))
        {
            line.Count--;
            width -= Glyphs[line.First + line.Count].Advance;
        }
        return line with { Width = width, HasDots = true };
    }

    /// <summary>The dots that end a cut line, in the style of the line's beginning.</summary>
    public TextGlyph Dots(int lineStart)
    {
        int run = lineStart < _glyphs.Count ? _glyphs[lineStart].Run : 0;
        TextStyle style = Runs[run].Style;
        FontFace face = Fonts.For(new Rune('.'), style.IsBold);
        // A plain ellipsis sits in the middle of the line in Chinese fonts.
        ShapedGlyph dot = face.Shape(".")[0];
        return new TextGlyph(face, dot.Id, dot.Advance * 3f * style.Size, default, 0, run);
    }

    private void AddWord(FontFace face, ReadOnlySpan<ShapedGlyph> word, int index, int run, float size, bool isSpace, bool mayBreak)
    {
        foreach (ref readonly ShapedGlyph glyph in word)
        {
            _glyphs.Add(new TextGlyph(face, glyph.Id, glyph.Advance * size, glyph.Offset * size, index + glyph.Index, run) { MayBreakBefore = mayBreak, IsSpace = isSpace });
            mayBreak = false;
        }
    }

    private void AddLine(int first, int end, float lineSpacing)
    {
        float size = 0f, reached = 0f, width = 0f;
        for (int i = first; i < end; i++)
        {
            ref readonly TextGlyph glyph = ref Glyphs[i];
            size = MathF.Max(size, Runs[glyph.Run].Style.Size);
            reached += glyph.Advance;
            width = glyph.IsSpace ? width : reached;
        }
        if (size == 0f)
        {
            size = Runs[first < _glyphs.Count ? _glyphs[first].Run : ^1].Style.Size;
        }
        float top = _lines.Count == 0 ? 0f : _lines[^1].Top + _lines[^1].Height * lineSpacing;
        _lines.Add(new TextLine(first, end - first, width, size * LineHeight, top));
    }

    private void Measure()
    {
        float width = 0f;
        foreach (ref readonly TextLine line in Lines)
        {
            width = MathF.Max(width, line.Width);
        }
        Size = new Vector2(width, _lines[^1].Top + _lines[^1].Height);
    }
}
