/*
 * Runs the word filter over short texts and compares the masked text, the words found and the
 * yes-or-no answer, which must agree with one another.
 */
using Xunit;

namespace Velmora.BasicLib.Tests;

public class ContentCheckTests
{
    /// <summary>
    /// In "xabdx" the word ab is taken first, so bd cannot use its b again. In "abcx" the walk
    /// towards abcd breaks at x and ends with c alone. Neighbours are joined: c and bd are reported
    /// as "cbd". Null stands for nothing found.
    /// </summary>
    [Theory]
    [InlineData("ab abcd bd c", "xabdx", "x**dx", "ab")]
    [InlineData("ab abcd bd c", "abcx", "ab*x", "c")]
    [InlineData("ab abcd bd c", "aab", "a**", "ab")]
    [InlineData("ab abcd bd c", "abcd", "****", "abcd")]
    [InlineData("ab abcd bd c", "cbd", "***", "cbd")]
    [InlineData("ab abcd bd c", "ab-c-ab", "**-*-**", "ab c")]
    [InlineData("ab abcd bd c", "Ab a b", "Ab a b", null)]
    [InlineData("abcd bc", "abc", "abc", null)]
    [InlineData("abcd bc", "abcx", "a**x", "bc")]
    [InlineData("ma mb mc md me mf mg mh mi mj", "mamj m", "**** m", "mamj")]
    [InlineData("", "abc", "abc", null)]
    public void Words_are_found_and_masked(string words, string text, string masked, string? found)
    {
        using HeadlessHost host = new();
        ContentCheck check = new(new WordsLibrary(words.Split(' ')));
        Assert.Equal(masked, check.SensitiveWordsReplace(text, '*'));
        Assert.Equal(found?.Split(' '), check.FindSensitiveWords(text));
        Assert.Equal(found is not null, check.IsSensitiveWords(text));
    }

    [Fact]
    public void Without_words_or_text_the_log_says_so()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        Assert.Equal("abc", ContentCheck.SensitiveWordsReplace(null, "abc", '*'));
        Assert.Null(ContentCheck.FindSensitiveWords(new WordsLibrary(["a"]), null));
        // The first two lines come from the call without a library, the last two from the call
        // without a text.
        Assert.Equal(["Warning: 敏感词库未初始化", "Warning: 未设置敏感词库 词树", "Warning: 检测文本不能为null", "Warning: 未设置检测文本"], log.Take());
    }
}
