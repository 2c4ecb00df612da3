using System.Globalization;
using System.Text.RegularExpressions;

namespace Velmora.BasicLib.Utils;

/// <summary>Texts from pieces, from numbers and back. Data is read and written in the invariant culture.</summary>
public static partial class StringUtils
{
    public const string NON_BREAKING_SPACE = "\u00A0";
    public const string NO_BREAKING_SPACE_LOW = "\u00A0";

    private static readonly UnsafeString s_unsafeString = new(1024);

    /// <summary>Joins the pieces; a missing one adds nothing. Any thread may call.</summary>
    public static string Combine(params string?[]? args) => args is null ? "" : string.Concat(args);

    /// <summary>Joins the pieces without a new string while the result stays the same, for texts that are made every frame. For the main thread only.</summary>
    public static string CombineInstant(params string?[]? args)
    {
        using ProfilerBlock block = ProfilerUtils.Sample("Combine");
        s_unsafeString.UnsafeClear();
        foreach (string? piece in args ?? [])
        {
            s_unsafeString.UnsafeAppend(piece);
        }
        return s_unsafeString.ToString();
    }

    /// <summary>The part of the text that begins at the start, as far as there is one.</summary>
    public static string Copy(string? str, int start, int len) =>
        str is null || len <= 0 || start >= str.Length ? "" : str.Substring(start, Math.Min(len, str.Length - start));

    /// <summary>The text so that rich text shows it in a single line.</summary>
    public static string? NonBreakSpace(string? value) =>
        string.IsNullOrEmpty(value) ? value : $"<nobr>{value.Replace(" ", NON_BREAKING_SPACE).Replace("\n", NON_BREAKING_SPACE)}</nobr>";

    /// <summary>Packs three small numbers into one; each must fit into its bits.</summary>
    public static int GenerateKey(int parameter1, int parameter2, int parameter3) => parameter1 | parameter2 << 8 | parameter3 << 16;

    /// <inheritdoc cref="GenerateKey(int,int,int)"/>
    public static int GenerateKey(int parameter1, int parameter2) => parameter1 | parameter2 << 16;

    /// <summary>Writes every character as "\u" and four hexadecimal digits.</summary>
    public static string ToUnicode(string value) => string.Concat(value.Select(static unit => $"\\u{(int)unit:x4}"));

    /// <summary>Puts the characters in the place of their "\u" forms.</summary>
    public static string UnicodeToString(string value) =>
        UnicodeForm().Replace(value, static match => ((char)int.Parse(match.Groups[1].ValueSpan, NumberStyles.HexNumber, CultureInfo.InvariantCulture)).ToString());

    [GeneratedRegex(@"\\u([0-9A-F]{4})", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant)]
    private static partial Regex UnicodeForm();
}
