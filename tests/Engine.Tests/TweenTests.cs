using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class TweenTests
{
    private const float Frame = 1f / 60f;

    private readonly List<string> _diary = [];

    private Tween Note(Tween tween) => tween
        .OnStart(() => _diary.Add("start"))
        .OnStep(() => _diary.Add("step"))
        .OnComplete(() => _diary.Add("complete"))
        .OnKill(() => _diary.Add("kill"));

    [Fact]
    public void A_move_waits_begins_steps_and_ends_in_order()
    {
        using HeadlessHost host = new();
        Transform transform = new SceneObject("ship").Transform;
        Tween tween = Note(transform.MoveTo(new Vector3(8, 0, 0), 2 * Frame).SetDelay(2 * Frame).SetEase(Ease.Linear));
        host.Step();
        transform.Position = new Vector3(4, 0, 0);
        Assert.Empty(_diary);
        host.Step();
        host.Step();
        Assert.Equal(6f, transform.Position.X, 3);
        host.Step();
        Assert.Equal(new Vector3(8, 0, 0), transform.Position);
        Assert.Equal(["start", "step", "step", "step", "complete", "kill"], _diary);
        Assert.False(tween.IsActive);
    }

    [Fact]
    public void No_time_ends_in_the_first_step()
    {
        using HeadlessHost host = new();
        long gold = 0;
        Note(Tween.To(() => gold, value => gold = value, 9_007_199_254_740_993, 0f));
        Assert.Empty(_diary);
        host.Step();
        Assert.Equal(9_007_199_254_740_993, gold);
        Assert.Equal(["start", "step", "complete", "kill"], _diary);
    }

    [Theory]
    [InlineData(true, 5f, "step,complete,kill")]
    [InlineData(false, 0f, "kill")]
    public void A_kill_does_its_work_inside_the_call(bool complete, float expected, string diary)
    {
        using HeadlessHost host = new();
        float value = 0f;
        Tween tween = default;
        tween = Note(Tween.To(() => value, next => value = next, 5f, 1f));
        tween.OnComplete(() =>
        {
            _diary.Add("complete");
            // Shots end each other like this: by now the move must count as over.
            Assert.False(tween.IsActive);
            tween.Kill(complete: true);
        });
        tween.Kill(complete);
        Assert.Equal(expected, value);
        Assert.Equal(diary, string.Join(",", _diary));
    }

    [Fact]
    public void An_old_hold_leaves_the_next_move_alone()
    {
        using HeadlessHost host = new();
        Transform transform = new SceneObject("ship").Transform;
        Tween old = transform.MoveTo(Vector3.One, Frame);
        host.Step();
        host.Step();
        Tween next = transform.MoveTo(new Vector3(9), 1f);
        old.Kill(complete: true);
        old.SetDelay(100f).OnStep(() => Assert.Fail("not mine")).Restart();
        old.Retarget(Vector3.Zero, 0f);
        host.Step();
        Assert.True(next.IsActive);
        Assert.InRange(transform.Position.X, 1.01f, 8f);
    }

    [Fact]
    public void A_move_can_be_sent_elsewhere_from_its_own_last_step()
    {
        using HeadlessHost host = new();
        Transform transform = new SceneObject("arrow").Transform;
        Tween tween = default;
        bool isTurned = false;
        tween = transform.MoveTo(new Vector3(1, 0, 0), Frame).OnStep(() =>
        {
            if (!isTurned)
            {
                isTurned = true;
                tween.Retarget(new Vector3(1, 0, 2), 2 * Frame);
            }
        }).SetEase(Ease.Linear);
        host.Step();
        Assert.True(tween.IsActive);
        host.Step();
        Assert.Equal(new Vector3(1, 0, 1), transform.Position);
        tween.Restart();
        Assert.Equal(new Vector3(1, 0, 0), transform.Position);
    }

    [Fact]
    public void Failures_are_logged_and_stop_nobody_else()
    {
        using HeadlessHost host = new();
        using LogLines errors = new();
        float value = 0f;
        SceneObject gone = new("gone");
        Tween orphan = Note(gone.Transform.MoveTo(Vector3.One, 1f));
        EngineObject.DestroyNow(gone);
        Tween.Count(0f, 1f, 1f, _ => throw new InvalidOperationException("bad setter"));
        Tween.Count(0f, 1f, Frame, _ => { }).OnComplete(() => throw new InvalidOperationException("bad end"));
        Tween.Count(0f, 1f, Frame, next => value = next);
        host.Step();
        host.Step();
        Assert.Equal(1f, value);
        Assert.Equal(["kill"], _diary);
        Assert.False(orphan.IsActive);
        Assert.Collection(errors.Take(), text => Assert.Contains("bad setter", text), text => Assert.Contains("bad end", text));
    }

    [Fact]
    public void Pauses_and_clocks_are_respected()
    {
        using HeadlessHost host = new();
        float scaled = 0f, real = 0f, paused = 0f;
        Tween.Count(0f, 1f, 1f, next => scaled = next);
        Tween.Count(0f, 1f, 1f, next => real = next).InRealTime();
        Tween pause = Tween.Count(0f, 1f, 1f, next => paused = next).InRealTime();
        pause.Pause();
        Time.Scale = 0f;
        host.Step();
        Time.Scale = 1f;
        Assert.Equal((0f, 0f), (scaled, paused));
        Assert.True(real > 0f);
        pause.Resume();
        Tween.KillAll(complete: true);
        Assert.Equal((1f, 1f, 1f), (scaled, real, paused));
    }

    [Fact]
    public void Every_ease_starts_at_the_start_and_ends_at_the_end()
    {
        foreach (Ease ease in Enum.GetValues<Ease>())
        {
            Assert.Equal(0f, EaseCurves.At(ease, 0f), 3);
            Assert.Equal(1f, EaseCurves.At(ease, 1f), 3);
            Assert.InRange(EaseCurves.At(ease, 0.4999f) - EaseCurves.At(ease, 0.5001f), -0.02f, 0.02f);
        }
        Assert.Equal(35, (int)Ease.InOutFlash);
        Assert.Equal(31, (int)Ease.InOutBounce);
        Assert.Equal(0.75f, EaseCurves.At(Ease.Unset, 0.5f), 5);
        Assert.Equal(-0.0877f, EaseCurves.At(Ease.InBack, 0.5f), 4);
        Assert.Equal(0.765625f, EaseCurves.At(Ease.OutBounce, 0.5f), 4);
    }

    [Fact]
    public void A_path_goes_through_its_points_at_an_even_pace()
    {
        SmoothPath path = new(Vector3.Zero, new Vector3(1, 4, 0), new Vector3(10, 0, 0));
        float nearest = float.MaxValue;
        Vector3 last = Vector3.Zero;
        for (int i = 1; i <= 100; i++)
        {
            Vector3 at = path.At(i / 100f);
            Assert.InRange(Vector3.Distance(last, at), path.Length * 0.0085f, path.Length * 0.0115f);
            nearest = MathF.Min(nearest, Vector3.Distance(at, new Vector3(1, 4, 0)));
            last = at;
        }
        Assert.InRange(nearest, 0f, 0.1f);
        Assert.Equal(new Vector3(10, 0, 0), last);
    }

    [Fact]
    public void A_typed_text_keeps_its_tags_whole()
    {
        using HeadlessHost host = new();
        const string line = "a<b>b<color=#FF0000>c</color></b> < \U0001F600";
        List<string> shown = [];
        Tween.Type(line, 14 * Frame, shown.Add);
        host.Run(15 * Frame);
        Assert.Equal(["", "a", "a<b>b</b>", "a<b>b<color=#FF0000>c</color></b>", "a<b>b<color=#FF0000>c</color></b> "], shown[..5]);
        Assert.Equal(line, shown[^1]);
    }

    [Theory]
    [InlineData("a<lt>b", "a", "a<lt>")]
    [InlineData("<b>a<sprite=Atlas/Gem></b>b", "<b>a</b>", "<b>a<sprite=Atlas/Gem></b>")]
    [InlineData("<Ann> a", "<", "<A")]
    public void What_a_tag_writes_comes_like_a_letter(string line, string first, string second)
    {
        using HeadlessHost host = new();
        List<string> shown = [];
        Tween.Type(line, 100 * Frame, shown.Add);
        host.Run(101 * Frame);
        Assert.Equal([first, second], shown[1..3]);
    }

    [Fact]
    public void A_prepared_move_is_played_as_often_as_wanted()
    {
        using HeadlessHost host = new();
        TweenAlpha fade = new SceneObject("damage", typeof(RectTransform)).AddComponent<TweenAlpha>();
        fade.Enabled = false;
        (fade.From, fade.To, fade.Delay, fade.Seconds) = (1f, 0f, Frame, 2 * Frame);
        fade.Finished = () => _diary.Add("finished");
        for (int play = 0; play < 2; play++)
        {
            fade.ResetToBeginning();
            host.Run(0.1f);
            Assert.Equal(1f, fade.GetComponent<CanvasGroup>()!.Alpha);
            fade.PlayForward();
            host.Step();
            host.Step();
            Assert.Equal(0.5f, fade.GetComponent<CanvasGroup>()!.Alpha, 3);
            host.Run(0.1f);
            Assert.Equal((0f, false, play + 1), (fade.GetComponent<CanvasGroup>()!.Alpha, fade.Enabled, _diary.Count));
        }
    }

    [Fact]
    public void Running_moves_allocate_nothing()
    {
        using HeadlessHost host = new();
        Transform transform = new SceneObject("ship").Transform;
        void Begin() => transform.MoveTo(Vector3.One, 0.01f).SetEase(Ease.OutBack);
        for (int i = 0; i < 3; i++)
        {
            Begin();
            RunningTweens.Advance();
        }
        host.Step();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            Begin();
            RunningTweens.Advance();
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
