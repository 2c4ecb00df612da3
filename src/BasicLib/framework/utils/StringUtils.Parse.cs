using System.Globalization;
using System.Numerics;

namespace Velmora.BasicLib.Utils;

// Numbers that cannot be read give the default, except where a summary says otherwise.
public static partial class StringUtils
{
    public static int IntParse(string? value, int defaultValue) => Parse(value, defaultValue);

    public static uint UIntParse(string? value, uint defaultValue) => Parse(value, defaultValue);

    public static short ShortParse(string? value, short defaultValue) => Parse(value, defaultValue);

    public static long LongParse(string? value, long defaultValue) => Parse(value, defaultValue);

    public static ulong ULongParse(string? value, ulong defaultValue) => Parse(value, defaultValue);

    public static float FloatParse(string? value, float defaultValue) => Parse(value, defaultValue);

    public static double DoubleParse(string? value, double defaultValue) => Parse(value, defaultValue);

    /// <summary>Reads "true" and "false" in any case, and numbers, of which only 1 is true.</summary>
    public static bool BoolParse(string? value, bool defaultValue) =>
        bool.TryParse(value, out bool word) ? word : int.TryParse(value, CultureInfo.InvariantCulture, out int number) ? number == 1 : defaultValue;

    /// <summary>Reads "x,y,z"; any other number of parts gives zero.</summary>
    public static Vector3 Vector3Parse(string? str, char p = ',') =>
        Parts(str, p) is [string x, string y, string z] ? new Vector3(FloatParse(x, 0f), FloatParse(y, 0f), FloatParse(z, 0f)) : default;

    /// <summary>Reads "x,y"; any other number of parts gives zero.</summary>
    public static Vector2 Vector2Parse(string? str) =>
        Parts(str, ',') is [string x, string y] ? new Vector2(FloatParse(x, 0f), FloatParse(y, 0f)) : default;

    /// <summary>Reads "x,y,z,w"; any other number of parts gives zero, a part that is no number an exception.</summary>
    public static Vector4 ParseVector4(string? str) =>
        Parts(str, ',') is [string x, string y, string z, string w] ? new Vector4(Strict(x), Strict(y), Strict(z), Strict(w)) : default;

    /// <summary>Reads "x,y,z"; any other number of parts gives zero, a part that is no number an exception.</summary>
    public static Vector3 ParseVector3(string? str)
    {
        Vector3 vector = default;
        TryParseVector3(str, ref vector);
        return vector;
    }

    /// <summary>Reads "x,y"; any other number of parts gives zero, a part that is no number an exception.</summary>
    public static Vector2 ParseVector2(string? str) =>
        Parts(str, ',') is [string x, string y] ? new Vector2(Strict(x), Strict(y)) : default;

    /// <summary>Reads "x,y,z"; false for any other number of parts, an exception for a part that is no number.</summary>
    public static bool TryParseVector3(string? str, ref Vector3 vector)
    {
        vector = default;
        if (Parts(str, ',') is not [string x, string y, string z])
        {
            return false;
        }
        vector = new Vector3(Strict(x), Strict(y), Strict(z));
        return true;
    }

    /// <summary>Reads "RRGGBBAA", where missing parts stay full. What is no colour is white.</summary>
    public static Color ColorParse(string? value)
    {
        if (value is null || value.Length % 2 != 0)
        {
            return Color.White;
        }
        Span<float> parts = [1f, 1f, 1f, 1f];
        for (int i = 0; i < value.Length / 2; i++)
        {
            if (!byte.TryParse(value.AsSpan(2 * i, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out byte part))
            {
                return Color.White;
            }
            if (i < parts.Length)
            {
                parts[i] = part / 255f;
            }
        }
        return new Color(parts[0], parts[1], parts[2], parts[3]);
    }

    /// <summary>Reads "x,y,width,height"; any other number of parts gives an empty rectangle.</summary>
    public static Rect RectParse(string? value) =>
        Parts(value, ',') is [string x, string y, string width, string height]
            ? new Rect(FloatParse(x, 0f), FloatParse(y, 0f), FloatParse(width, 0f), FloatParse(height, 0f))
            : default;

    public static int[] ParseIntArray(string? value, char p) => [.. Parts(value, p).Select(static part => IntParse(part, 0))];

    public static long[] ParseLongArray(string? value, char p) => [.. Parts(value, p).Select(static part => LongParse(part, 0))];

    /// <summary>Reads vectors, "x,y" each, with another separator between them. A part that is no number gives an exception.</summary>
    public static Vector2[] ParseVector2Array(string? value, char p) => [.. Parts(value, p).Select(ParseVector2)];

    /// <summary>Reads "a,b,c,d" as pairs, one a row; null for an odd number of parts. A part that is no number gives an exception.</summary>
    public static int[,]? ParseInts(string? str)
    {
        string[] parts = Split(str, [',']);
        if (parts.Length == 0 || parts.Length % 2 != 0)
        {
            return null;
        }
        int[,] pairs = new int[parts.Length / 2, 2];
        for (int i = 0; i < parts.Length; i++)
        {
            pairs[i / 2, i % 2] = int.Parse(parts[i], CultureInfo.InvariantCulture);
        }
        return pairs;
    }

    private static T Parse<T>(string? value, T defaultValue) where T : ISpanParsable<T> =>
        T.TryParse(value.AsSpan().Trim(), CultureInfo.InvariantCulture, out T? number) ? number : defaultValue;

    private static float Strict(string part) => float.Parse(part, CultureInfo.InvariantCulture);

    private static string[] Parts(string? text, char separator) => Split(text, separator, StringSplitOptions.RemoveEmptyEntries);
}
