using System.Numerics;
using Xunit;

namespace Velmora.BasicLib.Tests;

public class ScreenUtilsTests
{
    [Fact]
    public void The_picture_keeps_its_proportions_within_the_limit()
    {
        using HeadlessHost host = new();
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        ResolutionUtils.SetResolution(new Vector2(1080f, 1920f), new Vector2(576f, 1024f), new Vector2(2000f, 960f), new Vector2(1152f, 2000f));
        Camera camera = new SceneObject("eye").AddComponent<Camera>();

        ResolutionUtils.UseLowResolution();
        Assert.Equal((new Vector2(576f, 1024f), new Vector2Int(576, 1024), true), (ResolutionUtils.Current, Screen.Size, ResolutionUtils.WidthOrHeightMatch));
        ResolutionUtils.InitUiCamera(camera);
        ResolutionUtils.InitUiCamera(null);
        Assert.Equal(1920f / 1024f, camera.OrthographicSize);

        ResolutionUtils.UseMiddleResolution();
        Assert.Equal(new Vector2Int(540, 960), Screen.Size);
        ResolutionUtils.UseHighResolution();
        Assert.Equal(new Vector2Int(1080, 1920), Screen.Size);
        Assert.Equal(9.6f, ResolutionUtils.AdjustOrthographicSize());
        Assert.Equal(91.5f, ResolutionUtils.AdjustPerspective(60f), 0.1f);

        ResolutionUtils.SetResolution(new Vector2(1000f, 2000f), default, default, default);
        ResolutionUtils.AdjustResolution(new Vector2(4000f));
        Assert.False(ResolutionUtils.WidthOrHeightMatch);
    }

    [Fact]
    public void The_frame_rate_is_measured_and_written()
    {
        using HeadlessHost host = new();
        FpsUtils fps = FpsUtils.Ins;
        fps.Show(true);
        host.Run(1f);
        host.Step(0.25f);
        Assert.Equal("FPS:48 AVG:59 MS:20", fps.fpsTxt);
        Assert.Equal((4f, 60f), (fps.minFPS, MathF.Round(fps.maxFPS)));
        string text = fps.fpsTxt;
        host.Step();
        Assert.Same(text, fps.fpsTxt);

        fps.Show(false);
        host.Step(0.5f);
        Assert.Equal((2f, 4f, text), (fps.currentFPS, fps.minFPS, fps.fpsTxt));
        fps.Show(true);
        host.Run(11f);
        Assert.Equal(60f, MathF.Round(fps.minFPS));
    }

    [Theory]
    [InlineData(TweenUtils.TweenMethod.Linear, 12.5f)]
    [InlineData(TweenUtils.TweenMethod.EaseIn, 10.76f)]
    [InlineData(TweenUtils.TweenMethod.EaseOut, 13.83f)]
    [InlineData(TweenUtils.TweenMethod.EaseInOut, 10.91f)]
    [InlineData(TweenUtils.TweenMethod.BounceIn, 14.73f)]
    [InlineData(TweenUtils.TweenMethod.BounceOut, 10.27f)]
    public void A_quarter_of_an_eased_way(TweenUtils.TweenMethod method, float expected)
    {
        Assert.Equal(expected, TweenUtils.Sample(10f, 20f, 0.25f, method), 0.01f);
        Assert.Equal((10f, 20f), (MathF.Round(TweenUtils.Sample(10f, 20f, -0.5f, method), 3), MathF.Round(TweenUtils.Sample(10f, 20f, 1.5f, method), 3)));
    }

    [Fact]
    public void A_destroyed_object_is_none()
    {
        using HeadlessHost host = new();
        SceneObject thing = new("thing");
        Assert.True(SafeHelper.IsTargetValid(thing));
        EngineObject.DestroyNow(thing);
        Assert.Equal((true, true, false), (SafeHelper.IsObjectNull(thing), SafeHelper.IsObjectNull(null), SafeHelper.IsObjectNotNull(thing)));
    }
}
