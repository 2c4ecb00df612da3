using System.Collections;
using Xunit;

namespace Velmora.Engine.Tests;

public class FrameTests
{
    private static readonly List<string> s_diary = [];

    private sealed class Witness : Component
    {
        protected override void Start() => s_diary.Add("start");
        protected override void Update() => s_diary.Add("update");
        protected override void FixedUpdate() => s_diary.Add("physics");
        protected override void LateUpdate() => s_diary.Add("late");
        protected override void OnGui() => s_diary.Add("gui");
        protected override void OnDestroy() => s_diary.Add("gone");
        protected override void OnApplicationPause(bool paused) => s_diary.Add(paused ? "pause" : "back");
        protected override void OnApplicationQuit() => s_diary.Add("quit");
    }

    private static string Diary()
    {
        string all = string.Join(" ", s_diary);
        s_diary.Clear();
        return all;
    }

    [Fact]
    public void A_frame_has_one_order()
    {
        s_diary.Clear();
        using (HeadlessHost host = new())
        {
            Witness witness = new SceneObject("witness").AddComponent<Witness>();
            MainThread.Post(() => s_diary.Add("posted"));
            Tween.Count(0f, 1f, 1f, _ => s_diary.Add("tween"));
            witness.StartRoutine(Steps());
            Assert.Equal("routine", Diary());
            host.Step();
            Assert.Equal("posted start update tween physics routine late gui", Diary());
            host.Minimise(true);
            host.Step();
            host.Minimise(false);
            EngineObject.Destroy(witness);
            host.Step();
            Assert.Equal("pause update tween physics routine late gui back update tween physics routine late gui gone", Diary());
            new SceneObject("other").AddComponent<Witness>();
        }
        Assert.Equal("quit", Diary());

        static IEnumerator Steps()
        {
            while (true)
            {
                s_diary.Add("routine");
                yield return null;
            }
        }
    }

    [Theory]
    [InlineData(1f / 60f, 1f, 1f / 60f, 1)]
    [InlineData(1f / 60f, 0f, 0f, 0)]
    [InlineData(1f / 30f, 0.5f, 1f / 60f, 1)]
    [InlineData(0.05f, 1f, 0.05f, 3)]
    [InlineData(2f, 1f, 0.1f, 4)] // the game stumbles, and does not run after the time that it lost
    public void Game_time_follows_its_scale_and_real_time_does_not(float seconds, float scale, float delta, int steps)
    {
        using HeadlessHost host = new();
        new SceneObject("witness").AddComponent<Witness>();
        host.Step();
        (float now, double real, int frame) = (Time.Now, Time.Real, Time.FrameCount);
        s_diary.Clear();
        Time.Scale = scale;
        host.Step(seconds);
        Assert.Equal(delta, Time.Delta, 1e-6f);
        Assert.Equal(now + delta, Time.Now, 1e-5f);
        Assert.Equal(seconds, Time.UnscaledDelta, 1e-5f);
        Assert.Equal(real + seconds, Time.Real, 1e-5);
        Assert.Equal((frame + 1, steps), (Time.FrameCount, s_diary.Count(static word => word == "physics")));
    }

    [Fact]
    public void Game_time_keeps_its_pace_in_a_game_that_runs_for_a_week()
    {
        using HeadlessHost host = new();
        Time.Scale = 10_000f;
        host.Run(60f);
        Time.Scale = 1f;
        float start = Time.Now;
        host.Run(10f);
        Assert.InRange(Time.Now - start, 9.9f, 10.1f);
    }

    [Fact]
    public void A_call_that_was_sent_to_the_main_thread_fails_where_it_was_sent()
    {
        using HeadlessHost host = new(realTime: true);
        SynchronizationContext main = SynchronizationContext.Current!;
        Task sending = Task.Run(() => main.Send(static _ => throw new InvalidOperationException("as always"), null));
        Assert.True(host.RunUntil(() => sending.IsCompleted));
        Assert.Equal("as always", sending.Exception!.InnerException!.Message);
    }

    [Fact]
    public void Awaits_on_the_main_thread_resume_there_in_a_later_frame()
    {
        using HeadlessHost host = new();
        int begun = Time.FrameCount, resumed = -1;
        bool isHome = false;
        Think();
        Assert.Equal(-1, resumed);
        host.Step();
        Assert.Equal((begun + 1, true), (resumed, isHome));

        async void Think()
        {
            await Background.Run(static () => Thread.Sleep(20));
            (resumed, isHome) = (Time.FrameCount, MainThread.IsCurrent);
        }
    }
}
