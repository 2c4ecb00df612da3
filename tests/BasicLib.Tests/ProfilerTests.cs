using Xunit;

namespace Velmora.BasicLib.Tests;

public class ProfilerTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_editor_runs_measure(bool isEditor)
    {
        using HeadlessHost host = new();
        Define.Init(isEditor, Define.Platform.ANDROID, isLogEnable: false);
        LibraryLog log = new();
        log.Take();
        using (ProfilerUtils.Watch("load"))
        using (ProfilerUtils.Slow("always", -1))
        {
        }
        using (ProfilerUtils.Slow("never", 60000))
        {
        }
        string[] lines = [.. log.Take().Select(line => string.Concat(line.Where(letter => !char.IsAsciiDigit(letter))))];
        Assert.Equal(isEditor ? ["Warning: always=> ms", "Error: load=> ms"] : [], lines);
    }
}
