using System.Text;

namespace GameLogic.UI.Kit;

public class CInputField : InputField
{
    /// <summary>Which characters can be typed, beside what the content of the field says.</summary>
    public enum CharacterValidation
    {
        None,
        Integer,
        Decimal,
        Alphanumeric,
        Name,
        EmailAddress,

        /// <summary>What is written in English and Chinese.</summary>
        AlphabetIntChinese,
    }

    public CharacterValidation characterValidation { get; set; }

    public string text
    {
        get => Text;
        set => Text = value;
    }

    protected override Rune Fit(string text, int at, Rune typed) => characterValidation switch
    {
        CharacterValidation.None => base.Fit(text, at, typed),
        CharacterValidation.Integer => InputRules.Fit(InputContent.IntegerNumber, text, at, typed),
        CharacterValidation.Decimal => InputRules.Fit(InputContent.DecimalNumber, text, at, typed),
        CharacterValidation.Alphanumeric => InputRules.Fit(InputContent.Alphanumeric, text, at, typed),
        CharacterValidation.Name => InputRules.Fit(InputContent.Name, text, at, typed),
        CharacterValidation.EmailAddress => InputRules.Fit(InputContent.EmailAddress, text, at, typed),
        _ => IsEnglishOrChinese(typed) ? typed : default,
    };

    private static bool IsEnglishOrChinese(Rune typed) => typed.Value is
        (>= 0x20 and <= 0x7E) or 0xA0
        or (>= 0x3000 and <= 0x303F) // punctuation
        or (>= 0x4E00 and <= 0x9FA5) // ideographs
        or (>= 0xFE30 and <= 0xFE4F) // upright punctuation
        or (>= 0xFF00 and <= 0xFFEF); // letters as wide as ideographs
}
