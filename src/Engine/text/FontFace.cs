using System.Numerics;
using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Velmora.Engine;

/// <summary>A glyph of a shaped word; lengths are parts of the font size.</summary>
/// <param name="Id">The glyph's number in its font.</param>
/// <param name="Index">The character of the word that it belongs to.</param>
internal readonly record struct ShapedGlyph(ushort Id, float Advance, Vector2 Offset, int Index);

/// <summary>One font: which glyphs a word takes and how far each of them reaches, whatever the size.</summary>
[SetUpOnce]
internal sealed class FontFace
{
    private const int MostWords = 20000;
    private const int UnitsPerEm = 4096;

    private static readonly HarfBuzzSharp.Buffer s_buffer = new();
    private static readonly Feature s_proportional = new(new Tag('p', 'w', 'i', 'd'), 1);

    // The tables in which fonts keep coloured glyphs: CBDT, COLR, sbix and SVG.
    private static readonly uint[] s_colorTables = [0x43424454, 0x434F4C52, 0x73626978, 0x53564720];

    private readonly Font _shaper;
    private readonly Dictionary<string, ShapedGlyph[]> _words = [];
    private readonly Dictionary<string, ShapedGlyph[]>.AlternateLookup<ReadOnlySpan<char>> _wordsBySpan;
    private readonly Dictionary<char, ShapedGlyph[]> _narrow = [];

    public FontFace(SKTypeface typeface, bool isBold)
    {
        Typeface = typeface;
        IsEmboldened = isBold && typeface.FontWeight < (int)SKFontStyleWeight.SemiBold;
        HasColors = typeface.TryGetTableTags(out uint[] tables) && tables.Any(s_colorTables.Contains);
        _shaper = new Font(Read(typeface));
        _shaper.SetScale(UnitsPerEm, UnitsPerEm);
        _shaper.SetFunctionsOpenType();
        _wordsBySpan = _words.GetAlternateLookup<ReadOnlySpan<char>>();
    }

    public SKTypeface Typeface { get; }

    /// <summary>Whether bold was asked for and has to be made out of a regular font.</summary>
    public bool IsEmboldened { get; }

    /// <summary>Whether glyphs have colours of their own, like emoji.</summary>
    public bool HasColors { get; }

    public bool Has(int character) => _shaper.TryGetNominalGlyph(character, out _);

    public ReadOnlySpan<ShapedGlyph> Shape(ReadOnlySpan<char> word)
    {
        if (!_wordsBySpan.TryGetValue(word, out ShapedGlyph[]? glyphs))
        {
            if (_words.Count == MostWords)
            {
                _words.Clear();
            }
            _words[word.ToString()] = glyphs = ShapeAnew(word);
        }
        return glyphs;
    }

    /// <summary>Quotation marks and the like as they stand beside Latin letters; Chinese fonts make them as wide as a character.</summary>
    public ReadOnlySpan<ShapedGlyph> ShapeNarrow(char mark)
    {
        if (!_narrow.TryGetValue(mark, out ShapedGlyph[]? glyphs))
        {
            _narrow[mark] = glyphs = ShapeAnew([mark], s_proportional);
        }
        return glyphs;
    }

    private static Face Read(SKTypeface typeface)
    {
        // A machine without any font offers an empty one.
        if (typeface.IsEmpty)
        {
            return Face.Empty;
        }
        // The face reads from the file's memory, so the file must stay open.
        SKStreamAsset file = typeface.OpenStream(out int index);
        return new Face(file.ToHarfBuzzBlob(), index);
    }

    private ShapedGlyph[] ShapeAnew(ReadOnlySpan<char> word, params Feature[] features)
    {
        s_buffer.ClearContents();
        s_buffer.AddUtf16(word);
        s_buffer.GuessSegmentProperties();
        _shaper.Shape(s_buffer, features);
        ReadOnlySpan<GlyphInfo> infos = s_buffer.GetGlyphInfoSpan();
        ReadOnlySpan<GlyphPosition> places = s_buffer.GetGlyphPositionSpan();
        const float Unit = 1f / UnitsPerEm;
        ShapedGlyph[] glyphs = new ShapedGlyph[infos.Length];
        for (int i = 0; i < glyphs.Length; i++)
        {
            glyphs[i] = new ShapedGlyph(
                (ushort)infos[i].Codepoint, places[i].XAdvance * Unit, new Vector2(places[i].XOffset, places[i].YOffset) * Unit, (int)infos[i].Cluster);
        }
        return glyphs;
    }
}
