using Xunit;

namespace Velmora.BasicLib.Tests;

public class StringHashTests
{
    [Theory]
    [InlineData("abc", 1099313834)]
    [InlineData("", 371857150)]
    [InlineData("THREAD_JOB_COMPLETE", 961042316)]
    public void A_text_has_the_same_number_in_every_run(string text, int number) => Assert.Equal(number, StringHash.Of(text));

    [Fact]
    public void A_text_ends_at_its_first_zero()
    {
        Assert.Equal(StringHash.Of("abc"), StringHash.Of("abc\0def"));
        Assert.Equal(StringHash.Of("ab"), StringHash.Of("ab\0def"));
    }
}
