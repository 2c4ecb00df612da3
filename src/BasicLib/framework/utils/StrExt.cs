using System.Text;

namespace Velmora.BasicLib.Utils;

/// <summary>Short texts of at most 50 characters in the notation of <see cref="StringBuilderExtensions"/>. For the main thread only.</summary>
public static class StrExt
{
    private static readonly StringBuilder s_StringBuilder = new(50, 50);

    public static string Format<A>(string format_string, A arg1)
        where A : IConvertible => Format(format_string, arg1, 0, 0, 0);

    public static string Format<A, B>(string format_string, A arg1, B arg2)
        where A : IConvertible where B : IConvertible => Format(format_string, arg1, arg2, 0, 0);

    public static string Format<A, B, C>(string format_string, A arg1, B arg2, C arg3)
        where A : IConvertible where B : IConvertible where C : IConvertible => Format(format_string, arg1, arg2, arg3, 0);

    public static string Format<A, B, C, D>(string format_string, A arg1, B arg2, C arg3, D arg4)
        where A : IConvertible where B : IConvertible where C : IConvertible where D : IConvertible
    {
        s_StringBuilder.Empty();
        return s_StringBuilder.ConcatFormat(format_string, arg1, arg2, arg3, arg4).ToString();
    }
}
