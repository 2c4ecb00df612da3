using System.Runtime.InteropServices;

namespace Velmora.BasicLib.Utils;

public static partial class StringUtils
{
    /// <summary>The parts between the separators; null has none.</summary>
    public static string[] Split(string? src, char p, StringSplitOptions options) => src?.Split(p, options) ?? [];

    /// <summary>The parts between any of the separators, empty ones too; an empty text has none.</summary>
    public static string[] Split(string? str, char[] ch) => string.IsNullOrEmpty(str) ? [] : str.Split(ch);

    /// <summary>At most so many parts from an index on; null when the index lies beyond their number.</summary>
    public static string[]? Split(string? str, char[] ch, int start, int len)
    {
        string[] parts = Split(str, ch);
        return start > parts.Length ? null : [.. parts.Skip(start).Take(len)];
    }

    /// <summary>Reads "key:value;key:value". Of equal keys the first one stays.</summary>
    public static Dictionary<int, int> SplitDict(string? str)
    {
        Dictionary<int, int> map = [];
        foreach (string piece in Parts(str, ';'))
        {
            if (Parts(piece, ':') is [string key, string value, ..])
            {
                map.TryAdd(IntParse(key, 0), IntParse(value, 0));
            }
        }
        return map;
    }

    /// <summary>Reads pairs of a key and an amount. The amounts of equal keys are added up.</summary>
    public static Dictionary<int, int> FormatNumberKey(string value, char[] first, char[] second) =>
        Sum(value, first, second, static key => IntParse(key, 0));

    /// <inheritdoc cref="FormatNumberKey"/>
    public static Dictionary<string, int> FormatKeyNumber(string value, char[] first, char[] second) =>
        Sum(value, first, second, static key => key);

    private static Dictionary<TKey, int> Sum<TKey>(string value, char[] first, char[] second, Func<string, TKey> read) where TKey : notnull
    {
        Dictionary<TKey, int> sums = [];
        foreach (string piece in value.Split(first, StringSplitOptions.RemoveEmptyEntries))
        {
            if (piece.Split(second, StringSplitOptions.RemoveEmptyEntries) is [string key, string amount, ..])
            {
                CollectionsMarshal.GetValueRefOrAddDefault(sums, read(key), out _) += IntParse(amount, 0);
            }
        }
        return sums;
    }
}
