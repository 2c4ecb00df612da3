using System.Text;
using SkiaSharp;

namespace Velmora.Engine;

/// <summary>The game's font family, and the system's fonts for the characters that it lacks.</summary>
[SetUpOnce]
internal static class Fonts
{
    /// <summary>One per system; each holds Latin and Chinese in regular and bold.</summary>
    private static readonly string[] s_families = ["Noto Sans CJK SC", "Microsoft YaHei", "PingFang SC", "Noto Sans SC"];
    private static readonly Dictionary<(int Character, bool IsBold), FontFace> s_byCharacter = [];
    private static readonly Dictionary<(nint Typeface, bool IsBold), FontFace> s_byTypeface = [];
    private static readonly FontFace s_regular = Find(isBold: false);
    private static readonly FontFace s_bold = Find(isBold: true);

    /// <summary>The font that has this character; the game's own when no font on the machine has it.</summary>
    public static FontFace For(Rune character, bool isBold)
    {
        // Every font of the family has these.
        if (character.IsAscii)
        {
            return isBold ? s_bold : s_regular;
        }
        if (!s_byCharacter.TryGetValue((character.Value, isBold), out FontFace? face))
        {
            s_byCharacter[(character.Value, isBold)] = face = Search(character.Value, isBold);
        }
        return face;
    }

    private static FontFace Search(int character, bool isBold)
    {
        FontFace own = isBold ? s_bold : s_regular;
        if (own.Has(character))
        {
            return own;
        }
        return SKFontManager.Default.MatchCharacter(own.Typeface.FamilyName, Style(isBold), null, character) is { } typeface ? Face(typeface, isBold) : own;
    }

    private static FontFace Find(bool isBold)
    {
        foreach (string family in s_families)
        {
            if (SKFontManager.Default.MatchFamily(family, Style(isBold)) is { } typeface)
            {
                return Face(typeface, isBold);
            }
        }
        if (!isBold)
        {
            Log.Warning($"None of the fonts {string.Join(", ", s_families)} is installed; texts use what the system offers.");
        }
        return Face(SKTypeface.Default, isBold);
    }

    private static FontFace Face(SKTypeface typeface, bool isBold)
    {
        if (!s_byTypeface.TryGetValue((typeface.Handle, isBold), out FontFace? face))
        {
            s_byTypeface[(typeface.Handle, isBold)] = face = new FontFace(typeface, isBold);
        }
        return face;
    }

    private static SKFontStyle Style(bool isBold) => isBold ? SKFontStyle.Bold : SKFontStyle.Normal;
}
