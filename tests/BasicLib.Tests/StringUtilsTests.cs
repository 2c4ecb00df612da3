using System.Globalization;
using System.Numerics;
using System.Text;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class StringUtilsTests
{
    public static TheoryData<object?, object?> Results() => new()
    {
        { StringUtils.Combine(), "" },
        { StringUtils.Combine(null), "" },
        { StringUtils.Combine("a", null, "b"), "ab" },
        { StringUtils.Copy("abcdef", 4, 10), "ef" },
        { StringUtils.Copy("abc", 3, 1), "" },
        { StringUtils.Copy("abc", 1, 0), "" },
        { StringUtils.NonBreakSpace("a b\nc"), "<nobr>a\u00A0b\u00A0c</nobr>" },
        { StringUtils.NonBreakSpace(""), "" },
        { StringUtils.ToUnicode("Aé"), @"\u0041\u00e9" },
        { StringUtils.UnicodeToString(@"\u0041 \U00E9\u12"), @"A é\u12" },
        { StringUtils.GenerateKey(1, 2, 3), 0x30201 },
        { StringUtils.GenerateKey(1, 2), 0x20001 },

        { StringUtils.IntParse(" 42 ", 0), 42 },
        { StringUtils.IntParse("4x", 7), 7 },
        { StringUtils.IntParse(null, -1), -1 },
        { StringUtils.UIntParse("-1", 3u), 3u },
        { StringUtils.ShortParse("40000", (short)1), (short)1 },
        { StringUtils.LongParse("-5000000000", 0L), -5000000000L },
        { StringUtils.FloatParse(" 1.5 ", 0f), 1.5f },
        { StringUtils.DoubleParse("1e-3", 0d), 0.001 },
        { StringUtils.BoolParse("1", false), true },
        { StringUtils.BoolParse("2", true), false },
        { StringUtils.BoolParse(" TRUE", false), true },
        { StringUtils.BoolParse("yes", true), true },
        { StringUtils.BoolParse(null, true), true },

        { StringUtils.Vector3Parse("1,,2,3"), new Vector3(1f, 2f, 3f) },
        { StringUtils.Vector3Parse("1;x;3", ';'), new Vector3(1f, 0f, 3f) },
        { StringUtils.Vector3Parse("1,2"), Vector3.Zero },
        { StringUtils.Vector2Parse("1.5,-2"), new Vector2(1.5f, -2f) },
        { StringUtils.ParseVector4("1,2,3,4"), new Vector4(1f, 2f, 3f, 4f) },
        { StringUtils.ParseVector3("1,2"), Vector3.Zero },
        { StringUtils.RectParse("1,2,3,4"), new Rect(1f, 2f, 3f, 4f) },
        { StringUtils.ColorParse("FF8000"), new Color(1f, 128 / 255f, 0f) },
        { StringUtils.ColorParse("FF800080FF"), new Color(1f, 128 / 255f, 0f, 128 / 255f) },
        { StringUtils.ColorParse("80"), new Color(128 / 255f, 1f, 1f) },
        { StringUtils.ColorParse("FFF"), Color.White },
        { StringUtils.ColorParse("00GG00"), Color.White },

        { StringUtils.ToStringNonAlloc(true), "true" },
        { StringUtils.ToStringNonAlloc(uint.MaxValue), "4294967295" },
        { StringUtils.ToStringNonAlloc(DayOfWeek.Friday), "Friday" },
        { StringUtils.ToStringNonAlloc(0.7f + 0.1f, 2), "0.8" },
        { StringUtils.ToStringNonAlloc(0.1 + 0.2), "0.3" },
        { StringUtils.ToStringNonAlloc(12345678f), "12345678" },
        { StringUtils.ToStringNonAlloc(1.26f, "F1"), "1.3" },
        { StringUtils.ToStringNonAlloc(new Vector3(1f, -2.26f, 0f)), "(1.0, -2.3, 0.0)" },
        { StringUtils.ToStringNonAlloc(new Vector2Int(1, -2)), "(1, -2)" },
        { StringUtils.ToStringNonAlloc([9, 1, 2, 3], 1, 3), ",1,2,3" },
        { StringUtils.ToStringNonAlloc([10], 0, 1, "X2"), ",0A" },
        { StringUtils.ToInt(-2.9f), -2 },

        { RegexUtils.IsUserName("a1234"), true },
        { RegexUtils.IsUserName("1abcd"), false },
        { RegexUtils.IsUserName("abcd"), false },
        { RegexUtils.IsPassWord("123456"), true },
        { RegexUtils.IsPassWord("12345"), false },
        { RegexUtils.IsPhoneNumber("12345678"), true },
        { RegexUtils.IsPhoneNumber("123456789"), false },
        { RegexUtils.UniqueCardId("12345678901234567x"), true },
    };

    [Fact]
    public void The_texts_of_numbers_do_not_fill_the_memory()
    {
        long before = GC.GetTotalMemory(forceFullCollection: true);
        for (int damage = 0; damage < 1_000_000; damage++)
        {
            _ = StringUtils.ToStringNonAlloc(damage);
        }
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 8_000_000);
        Assert.Same(StringUtils.ToStringNonAlloc(123456), StringUtils.ToStringNonAlloc(123456));
    }

    [Theory]
    [MemberData(nameof(Results), DisableDiscoveryEnumeration = true)]
    public void Texts_become_values_and_values_texts(object? result, object? expected) => Assert.Equal(expected, result);

    [Fact]
    public void Lists_in_a_text_are_taken_apart()
    {
        Assert.Equal(["a", "", "b"], StringUtils.Split("a;;b", ';', StringSplitOptions.None));
        Assert.Equal(["a", "b"], StringUtils.Split("a;;b", ';', StringSplitOptions.RemoveEmptyEntries));
        Assert.Empty(StringUtils.Split(null, ';', StringSplitOptions.None));
        Assert.Equal(["b", "c"], StringUtils.Split("a;b,c;d", [';', ','], 1, 2)!);
        Assert.Empty(StringUtils.Split("a", [';'], 1, 5)!);
        Assert.Null(StringUtils.Split("a", [';'], 2, 5));
        Assert.Equal([1, 0, 3], StringUtils.ParseIntArray("1|x|3", '|'));
        Assert.Equal([new Vector2(1f, 2f), new Vector2(3f, 4f)], StringUtils.ParseVector2Array("1,2;3,4", ';'));
        Assert.Throws<FormatException>(() => StringUtils.ParseVector2Array("1,x", ';'));
        Assert.Equal(new int[,] { { 1, 2 }, { 3, 4 } }, StringUtils.ParseInts("1,2,3,4"));
        Assert.Null(StringUtils.ParseInts("1,2,3"));
        Assert.Equal(new() { [1] = 5, [2] = 7 }, StringUtils.SplitDict("1:5;1:6;2:7;3"));
        Assert.Equal(new() { [1] = 11, [2] = 0 }, StringUtils.FormatNumberKey("1:5;1:6;2:x", [';'], [':']));
        Assert.Equal(new() { ["a "] = 11 }, StringUtils.FormatKeyNumber("a :5|a :6", ['|'], [':']));
    }

    [Fact]
    public void Data_reads_the_same_wherever_the_player_lives()
    {
        CultureInfo before = CultureInfo.CurrentCulture;
        try
        {
            CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
            Assert.Equal(1.5f, StringUtils.FloatParse("1.5", 0f));
            Assert.Equal(new Vector2(0.5f, 2f), StringUtils.ParseVector2("0.5,2"));
            Assert.Equal("1.5", StringUtils.ToStringNonAlloc(1.5f, 1));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void Texts_that_are_made_again_and_again_cost_nothing()
    {
        Assert.Same(StringUtils.ToStringNonAlloc(123456), StringUtils.ToStringNonAlloc(123456));
        string text = StringUtils.CombineInstant("a", null, "b");
        Assert.Equal("ab", text);
        Assert.Same(text, StringUtils.CombineInstant("ab"));
        Assert.Equal(("", "ab"), (StringUtils.CombineInstant(), text));

        StringBuilder builder = new();
        StringUtils.IntToString(int.MinValue, builder);
        StringUtils.UintToString(0, builder);
        Assert.Equal("-21474836480", builder.ToString());
    }
}
