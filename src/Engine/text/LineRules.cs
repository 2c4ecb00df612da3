using System.Text;

namespace Velmora.Engine;

/// <summary>Where a line may end: between words, between Chinese characters, and never beside punctuation that belongs to its neighbour.</summary>
internal static class LineRules
{
    private const char NoBreakSpace = '\u00A0';

    /// <summary>Characters that no line begins with.</summary>
    private const string Closing = "，。、！？；：）》」』】〕〉”’…—～·％‰℃,.!?;:)]}%'\"々ーぁぃぅぇぉっゃゅょァィゥェォッャュョ";

    /// <summary>Characters that no line ends with.</summary>
    private const string Opening = "（《「『【〔〈“‘([{￥¥$＃#";

    public static bool IsSpace(Rune character) => character.Value is ' ' or '\t' or '\u3000' or '\u200B';

    /// <summary>Whether a line may end between two neighbours.</summary>
    public static bool MayBreak(Rune before, Rune after)
    {
        if (before.Value == NoBreakSpace || after.Value == NoBreakSpace || IsSpace(after))
        {
            return false;
        }
        if (IsSpace(before))
        {
            return true;
        }
        if (IsWide(before) || IsWide(after))
        {
            return !IsOneOf(Closing, after) && !IsOneOf(Opening, before);
        }
        return before.Value == '-' && Rune.IsLetter(after);
    }

    /// <summary>Whether the two are shaped together: letters of a word, and marks with what they stand on.</summary>
    public static bool AreOneWord(Rune before, Rune after)
    {
        const int Joiner = 0x200D;
        return (Rune.IsLetter(before) && Rune.IsLetter(after) && !IsWide(before) && !IsWide(after))
            || before.Value == Joiner || after.Value is Joiner or >= 0xFE00 and <= 0xFE0F or >= 0x1F3FB and <= 0x1F3FF
            || Rune.GetUnicodeCategory(after) is System.Globalization.UnicodeCategory.NonSpacingMark or System.Globalization.UnicodeCategory.SpacingCombiningMark;
    }

    /// <summary>Whether a mark that Latin and Chinese texts share stands in a Latin one. An opening quote belongs to what follows it, the others to what they follow.</summary>
    public static bool IsNarrow(Rune mark, Rune before, Rune after) => mark.Value switch
    {
        '‘' or '“' => !IsWide(after),
        '’' or '”' => !IsWide(before),
        '…' => Rune.IsLetterOrDigit(before) && !IsWide(before),
        _ => false,
    };

    /// <summary>Chinese and Japanese characters and their punctuation, each as wide as high.</summary>
    private static bool IsWide(Rune character) => character.Value is >= 0x2E80 and <= 0xA4CF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFF60 or >= 0x20000 and <= 0x3FFFF;

    private static bool IsOneOf(string characters, Rune character) => character.IsBmp && characters.Contains((char)character.Value);
}
