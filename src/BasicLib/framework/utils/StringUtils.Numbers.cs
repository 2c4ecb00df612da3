using System.Globalization;
using System.Numerics;
using System.Text;

namespace Velmora.BasicLib.Utils;

public static partial class StringUtils
{
    /// <summary>A game that fights on by itself for days shows ever new numbers.</summary>
    private const int MOST_CACHED = 20000;
    private static readonly Lock s_lockObject = new();
    private static readonly Dictionary<int, string> s_cache_String = [];

    /// <summary>The number's decimal text, as a rule the same string each time. Any thread may call.</summary>
    public static string ToStringNonAlloc(int value)
    {
        lock (s_lockObject)
        {
            if (!s_cache_String.TryGetValue(value, out string? text))
            {
                if (s_cache_String.Count == MOST_CACHED)
                {
                    s_cache_String.Clear();
                }
                s_cache_String.Add(value, text = value.ToString(CultureInfo.InvariantCulture));
            }
            return text;
        }
    }

    public static string ToStringNonAlloc(byte value) => ToStringNonAlloc((int)value);

    public static string ToStringNonAlloc(short value) => ToStringNonAlloc((int)value);

    public static string ToStringNonAlloc(uint value) => value <= int.MaxValue ? ToStringNonAlloc((int)value) : ToStringNonAlloc((long)value);

    public static string ToStringNonAlloc(long value) => value.ToString(CultureInfo.InvariantCulture);

    public static string ToStringNonAlloc(bool value) => value ? "true" : "false";

    /// <summary>The value's own text; that of an enumeration is the member's name.</summary>
    public static string ToStringNonAlloc<T>(T value) where T : IConvertible => value.ToString(CultureInfo.InvariantCulture);

    public static string ToStringNonAlloc(float value, string format) => value.ToString(format, CultureInfo.InvariantCulture);

    /// <summary>The number with all digits that count, at most 7.</summary>
    public static string ToStringNonAlloc(float value) =>
        // Large numbers would get an exponent, which nobody wants to see on a screen.
        value.ToString(MathF.Abs(value) < 1e7f ? "G7" : null, CultureInfo.InvariantCulture);

    /// <summary>The number with all digits that count, at most 15.</summary>
    public static string ToStringNonAlloc(double value) =>
        value.ToString(Math.Abs(value) < 1e15 ? "G15" : null, CultureInfo.InvariantCulture);

    /// <summary>The same as without the places, which change nothing; for fewer digits round first.</summary>
    public static string ToStringNonAlloc(float value, int decimal_places) => ToStringNonAlloc(value);

    /// <inheritdoc cref="ToStringNonAlloc(float,int)"/>
    public static string ToStringNonAlloc(double value, int decimal_places) => ToStringNonAlloc(value);

    public static string ToStringNonAlloc(Vector2 value) => Maths.Text(value);

    public static string ToStringNonAlloc(Vector3 value) => Maths.Text(value);

    public static string ToStringNonAlloc(Vector2Int value) => value.ToString();

    public static string ToStringNonAlloc(Vector3Int value) => value.ToString();

    /// <summary>The bytes' decimal numbers, with a comma before each of them.</summary>
    public static string ToStringNonAlloc(byte[] bytes, int offset, int leng) => ToStringNonAlloc(bytes, offset, leng, "D");

    /// <inheritdoc cref="ToStringNonAlloc(byte[],int,int)"/>
    public static string ToStringNonAlloc(byte[] bytes, int offset, int leng, string format)
    {
        StringBuilder text = new();
        for (int i = offset; i < offset + leng; i++)
        {
            text.Append(',').Append(bytes[i].ToString(format, CultureInfo.InvariantCulture));
        }
        return text.ToString();
    }

    /// <summary>Appends the number without a string in between.</summary>
    public static void IntToString(int value, StringBuilder builder) => builder.Append(CultureInfo.InvariantCulture, $"{value}");

    /// <inheritdoc cref="IntToString"/>
    public static void UintToString(uint value, StringBuilder builder) => builder.Append(CultureInfo.InvariantCulture, $"{value}");

    /// <summary>The whole part: 2.9 gives 2 and -2.9 gives -2.</summary>
    public static int ToInt(float value) => (int)value;
}
