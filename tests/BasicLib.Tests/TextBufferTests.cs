using System.Text;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class TextBufferTests
{
    [Fact]
    public void A_buffer_gives_the_same_string_until_its_text_changes()
    {
        UnsafeString buffer = new(8);
        buffer.UnsafeAppend("abc");
        buffer.UnsafeInsert(1, 'x');
        string text = buffer.ToString();
        Assert.Equal("axbc", text);
        buffer.UnsafeClear();
        buffer.UnsafeAppend("-axbc-", 1, 4);
        Assert.Same(text, buffer.ToString());
        buffer.UnsafeRemove(1, 2);
        buffer.UnsafeRemove(5, 1);
        buffer.UnsafeInsert(1, ['1', '2'], 0, -1);
        buffer.UnsafeAppend("longer than it was");
        buffer.UnsafeRemove(10, -1);
        Assert.Equal(("a12clonger", "axbc"), (buffer.ToString(), text));
        Assert.Throws<ArgumentOutOfRangeException>(() => buffer.UnsafeInsert(11, 'x'));
    }

    public static TheoryData<string, string> Numbers() => new()
    {
        { Text(builder => builder.Concat(-5, 3)), "-005" },
        { Text(builder => builder.Concat(int.MinValue)), "-2147483648" },
        { Text(builder => builder.Concat(7u, 3, ' ')), "  7" },
        { Text(builder => builder.Concat(255u, 0, '0', 16)), "FF" },
        { Text(builder => builder.Concat(12345u, 2)), "12345" },
        { Text(builder => builder.Concat(2.5f, 0)), "3" },
        { Text(builder => builder.Concat(-2.5f, 0)), "-3" },
        { Text(builder => builder.Concat(1.05f, 2)), "1.05" },
        { Text(builder => builder.Concat(3.14159f)), "3.14159" },
        { Text(builder => builder.Concat(-0.25f, 2)), "-0.25" },
        { Text(builder => builder.Concat(-0.001f, 2)), "0.00" },
        { Text(builder => builder.Concat(1.999f, 2, 3)), "002.00" },
        { StrExt.Format("{0:000}", 7), "007" },
        { StrExt.Format("{0:X4}", 255), "00FF" },
        { StrExt.Format("{0:0.00}|{1}", 1.5f, 2u), "1.50|2" },
        { StrExt.Format("HP {0}/{1}", 30, 100), "HP 30/100" },
        { StrExt.Format("{3}{2}{1}{0}", "a", "b", "c", "d"), "dcba" },
        { StrExt.Format("{{x{7}a}b{0}", 1L), "{xa}b" },
    };

    [Theory]
    [MemberData(nameof(Numbers))]
    public void Numbers_are_written_in_their_format(string text, string expected) => Assert.Equal(expected, text);

    [Fact]
    public void A_format_that_is_broken_or_too_long_is_refused()
    {
        Assert.Throws<IndexOutOfRangeException>(() => StrExt.Format("{0", 1));
        Assert.Throws<IndexOutOfRangeException>(() => StrExt.Format("a{", 1));
        Assert.ThrowsAny<ArgumentException>(() => StrExt.Format("{0}", new string('x', 51)));
        Assert.Equal("1", StrExt.Format("{0}", 1));
    }

    private static string Text(Action<StringBuilder> write)
    {
        StringBuilder builder = new();
        write(builder);
        return builder.GetGarbageFreeString();
    }
}
