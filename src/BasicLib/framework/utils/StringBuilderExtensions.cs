using System.Text;

namespace Velmora.BasicLib.Utils;

/// <summary>Writes numbers into a text builder without any string in between.</summary>
public static class StringBuilderExtensions
{
    private const string ms_digits = "0123456789ABCDEF";
    private const uint ms_default_decimal_places = 5;
    private const char ms_default_pad_char = '0';

    /// <summary>Appends the number in a base from 2 to 16, filled up on the left to the padding's width.</summary>
    public static StringBuilder Concat(this StringBuilder string_builder, uint uint_val, uint pad_amount = 0, char pad_char = ms_default_pad_char, uint base_val = 10)
    {
        Span<char> digits = stackalloc char[32];
        int first = digits.Length;
        do
        {
            digits[--first] = ms_digits[(int)(uint_val % base_val)];
            uint_val /= base_val;
        }
        while (uint_val > 0);
        digits = digits[first..];
        return string_builder.Append(pad_char, Math.Max((int)pad_amount - digits.Length, 0)).Append(digits);
    }

    /// <summary>Appends the number; its sign stands before the padding.</summary>
    public static StringBuilder Concat(this StringBuilder string_builder, int int_val, uint pad_amount = 0, char pad_char = ms_default_pad_char, uint base_val = 10)
    {
        if (int_val < 0)
        {
            string_builder.Append('-');
        }
        return string_builder.Concat((uint)Math.Abs((long)int_val), pad_amount, pad_char, base_val);
    }

    /// <summary>Appends the number with exactly so many decimal places; the padding is for the digits before them.</summary>
    public static StringBuilder Concat(this StringBuilder string_builder, float float_val, uint decimal_places = ms_default_decimal_places, uint pad_amount = 0, char pad_char = ms_default_pad_char)
    {
        float magnitude = MathF.Abs(float_val);
        uint whole = (uint)magnitude;
        float rest = magnitude - whole;
        uint one = 1;
        for (uint i = 0; i < decimal_places; i++)
        {
            rest *= 10f;
            one *= 10;
        }
        uint fraction = (uint)(rest + 0.5f);
        if (fraction >= one)
        {
            whole++;
            fraction -= one;
        }
        if (float_val < 0f && (whole | fraction) != 0)
        {
            string_builder.Append('-');
        }
        string_builder.Concat(whole, pad_amount, pad_char);
        return decimal_places == 0 ? string_builder : string_builder.Append('.').Concat(fraction, decimal_places);
    }

    public static StringBuilder ConcatFormat<A>(this StringBuilder string_builder, string format_string, A arg1)
        where A : IConvertible => string_builder.ConcatFormat(format_string, arg1, 0, 0, 0);

    public static StringBuilder ConcatFormat<A, B>(this StringBuilder string_builder, string format_string, A arg1, B arg2)
        where A : IConvertible where B : IConvertible => string_builder.ConcatFormat(format_string, arg1, arg2, 0, 0);

    public static StringBuilder ConcatFormat<A, B, C>(this StringBuilder string_builder, string format_string, A arg1, B arg2, C arg3)
        where A : IConvertible where B : IConvertible where C : IConvertible => string_builder.ConcatFormat(format_string, arg1, arg2, arg3, 0);

    /// <summary>
    /// Appends the format with its arguments: "{0}" is the first one, "{0:000}" has at least three digits, "{0:.00}" two
    /// decimal places, "{0:X8}" is hexadecimal with eight digits, and "{{" stands for "{".
    /// </summary>
    public static StringBuilder ConcatFormat<A, B, C, D>(this StringBuilder string_builder, string format_string, A arg1, B arg2, C arg3, D arg4)
        where A : IConvertible where B : IConvertible where C : IConvertible where D : IConvertible
    {
        int start = 0;
        for (int open; (open = format_string.IndexOf('{', start)) >= 0;)
        {
            string_builder.Append(format_string, start, open - start);
            start = open + 2;
            char selector = format_string[open + 1];
            if (selector == '{')
            {
                string_builder.Append('{');
                continue;
            }
            (uint padding, uint base_value, uint decimal_places) = ReadOptions(format_string, ref start);
            _ = selector switch
            {
                '0' => string_builder.ConcatFormatValue(arg1, padding, base_value, decimal_places),
                '1' => string_builder.ConcatFormatValue(arg2, padding, base_value, decimal_places),
                '2' => string_builder.ConcatFormatValue(arg3, padding, base_value, decimal_places),
                '3' => string_builder.ConcatFormatValue(arg4, padding, base_value, decimal_places),
                _ => string_builder,
            };
        }
        return string_builder.Append(format_string, start, format_string.Length - start);
    }

    /// <summary>Appends a text or a number of 32 bits; anything else adds nothing.</summary>
    public static StringBuilder ConcatFormatValue<T>(this StringBuilder string_builder, T arg, uint padding, uint base_value, uint decimal_places)
        where T : IConvertible => arg.GetTypeCode() switch
        {
            TypeCode.Int32 => string_builder.Concat(arg.ToInt32(null), padding, ms_default_pad_char, base_value),
            TypeCode.UInt32 => string_builder.Concat(arg.ToUInt32(null), padding, ms_default_pad_char, base_value),
            TypeCode.Single => string_builder.Concat(arg.ToSingle(null), decimal_places, padding),
            TypeCode.String => string_builder.Append(arg.ToString(null)),
            _ => string_builder,
        };

    public static void Empty(this StringBuilder string_builder) => string_builder.Clear();

    /// <summary>Empties the builder and makes sure that all its room stays in one piece.</summary>
    public static void GarbageFreeClear(this StringBuilder string_builder)
    {
        string_builder.Clear();
        string_builder.Append(' ', string_builder.Capacity);
        string_builder.Clear();
    }

    public static string GetGarbageFreeString(this StringBuilder string_builder) => string_builder.ToString();

    /// <summary>Reads what stands between an argument's number and the closing brace, and goes behind that.</summary>
    private static (uint Padding, uint Base, uint DecimalPlaces) ReadOptions(string format, ref int at)
    {
        uint padding = 0, base_value = 10, decimal_places = ms_default_decimal_places;
        if (format[at] == ':')
        {
            at++;
            padding = SkipZeros(format, ref at);
            if (format[at] == 'X')
            {
                at++;
                base_value = 16;
                padding = char.IsAsciiDigit(format[at]) ? (uint)(format[at] - '0') : padding;
            }
            else if (format[at] == '.')
            {
                at++;
                decimal_places = SkipZeros(format, ref at);
            }
        }
        while (format[at] != '}')
        {
            at++;
        }
        at++;
        return (padding, base_value, decimal_places);
    }

    private static uint SkipZeros(string format, ref int at)
    {
        int first = at;
        while (format[at] == '0')
        {
            at++;
        }
        return (uint)(at - first);
    }
}
