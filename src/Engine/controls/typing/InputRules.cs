using System.Text;

namespace Velmora.Engine;

/// <summary>What is written into a field. The numbers are those that content uses.</summary>
public enum InputContent
{
    Standard,
    Autocorrected,
    IntegerNumber,
    DecimalNumber,
    Alphanumeric,
    Name,
    EmailAddress,
    Password,
    Pin,
    Custom,
}

/// <summary>What the Return key does, and whether the text has several lines.</summary>
public enum InputLines
{
    SingleLine,

    /// <summary>Long text goes on in the next line; Return submits.</summary>
    MultiLineSubmit,

    /// <summary>Return begins a new line.</summary>
    MultiLineNewline,
}

/// <summary>Which characters fit which kind of content.</summary>
public static class InputRules
{
    private static readonly Rune s_nothing;

    /// <summary>What a character becomes when it is written at this place; the character 0 when it does not fit there.</summary>
    public static Rune Fit(InputContent content, string text, int at, Rune typed) => content switch
    {
        InputContent.IntegerNumber or InputContent.Pin => FitNumber(text, at, typed, hasPoint: false, hasSign: content != InputContent.Pin),
        InputContent.DecimalNumber => FitNumber(text, at, typed, hasPoint: true, hasSign: true),
        InputContent.Alphanumeric => typed.IsAscii && Rune.IsLetterOrDigit(typed) ? typed : s_nothing,
        InputContent.Name => FitName(text, at, typed),
        InputContent.EmailAddress => FitAddress(text, at, typed),
        _ => typed,
    };

    private static Rune FitNumber(string text, int at, Rune typed, bool hasPoint, bool hasSign)
    {
        bool isBeforeSign = at == 0 && text.StartsWith('-');
        // The key for the point writes a comma on some keyboards.
        typed = typed.Value == ',' ? new Rune('.') : typed;
        bool fits = typed.Value switch
        {
            >= '0' and <= '9' => !isBeforeSign,
            '-' => hasSign && at == 0 && !isBeforeSign,
            '.' => hasPoint && !isBeforeSign && !text.Contains('.'),
            _ => false,
        };
        return fits ? typed : s_nothing;
    }

    private static Rune FitName(string text, int at, Rune typed)
    {
        char before = at > 0 ? text[at - 1] : ' ';
        if (Rune.IsLetter(typed))
        {
            return before == ' ' ? Rune.ToUpperInvariant(typed) : typed;
        }
        return (typed.Value is ' ' or '\'' or '-' && char.IsLetter(before)) ? typed : s_nothing;
    }

    private static Rune FitAddress(string text, int at, Rune typed)
    {
        bool fits = typed.Value switch
        {
            '@' => !text.Contains('@'),
            '.' => at > 0 && text[at - 1] != '.' && (at >= text.Length || text[at] != '.'),
            _ => typed.IsAscii && (Rune.IsLetterOrDigit(typed) || "!#$%&'*+-/=?^_`{|}~".Contains((char)typed.Value)),
        };
        return fits ? typed : s_nothing;
    }
}
