using Xunit;

namespace Velmora.Engine.Tests;

public sealed class DrawingThreadTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void All_is_drawn_in_order_and_what_the_game_waits_for_is_done(bool isOwn)
    {
        List<string> done = [];
        int holders = 1;
        using (DrawingThread drawing = new(isOwn ? isCurrent => Assert.InRange(holders += isCurrent ? 1 : -1, 0, 1) : null))
        {
            for (int frame = 0; frame < 100; frame++)
            {
                int number = frame;
                drawing.Post(() => done.Add($"finish {number}"));
                drawing.Run(() => done.Add($"show {number}"));
                Assert.Equal([$"finish {number}", $"show {number}"], done[^2..]);
            }
            drawing.Post(() => done.Add("last"));
        }
        Assert.Equal((201, "last", 1), (done.Count, done[^1], holders));
    }

    [Fact]
    public void The_game_goes_on_while_the_last_frame_is_finished_and_hears_of_its_failure()
    {
        using ManualResetEventSlim isGameFurther = new();
        using DrawingThread drawing = new(static _ => { });
        drawing.Post(() =>
        {
            Assert.True(isGameFurther.Wait(TimeSpan.FromSeconds(10)));
            throw new InvalidDataException("no picture");
        });
        isGameFurther.Set();
        Assert.Throws<InvalidDataException>(() => drawing.Run(static () => { }));
        drawing.Run(static () => { });
    }
}
