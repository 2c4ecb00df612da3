using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class SliderTests
{
    private const string Bar = """
        <Slider name="a" rect="600x96" fill="Fill" handle="Way/Handle" max="10">
          <HitArea/>
          <Image name="Fill" rect="left *x20"/>
          <Object name="Way" rect="fill in 50,0"><Image name="Handle" rect="left 60x60"/></Object>
        </Slider>
        """;

    [Fact]
    public void The_handle_follows_the_finger_from_where_it_was_taken()
    {
        using Stage stage = new(Bar);
        Slider slider = stage.Get<Slider>("a");
        List<float> heard = [];
        slider.Changed.Add(heard.Add);
        slider.Value = 5f;
        Assert.Equal([5f], heard);

        Vector2 handle = Hands.MiddleOf(stage["a/Way/Handle"]) + new Vector2(20f, 0f);
        Hands.Tap(handle);
        stage.Finish();
        Assert.Equal(5f, slider.Value);
        Hands.Drag(handle, handle + new Vector2(100f, 300f));
        stage.Finish();
        Assert.Equal(7f, slider.Value, 0.01f);
        Assert.Equal(Hands.MiddleOf(stage["a"]).X + 100f, Hands.MiddleOf(stage["a/Way/Handle"]).X, 0.1f);
        Assert.Equal(0.7f * 600f, stage["a/Fill"].RectTransform.Size.X, 0.1f);
    }

    [Theory]
    [InlineData(250f, false, 10f)]
    [InlineData(-120f, false, 2.6f)]
    [InlineData(-120f, true, 3f)]
    [InlineData(295f, false, 10f)]
    public void A_tap_on_the_bar_brings_the_handle(float x, bool whole, float expected)
    {
        using Stage stage = new(Bar);
        Slider slider = stage.Get<Slider>("a");
        slider.WholeNumbers = whole;
        Hands.Tap(Hands.MiddleOf(stage["a"]) + new Vector2(x, 0f));
        stage.Finish();
        Assert.Equal(expected, slider.Value, 0.01f);
    }
}
