using Launch;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class StepQueueTests
{
    private static readonly List<string> s_happened = [];

    [Fact]
    public void Steps_take_turns_and_each_class_once()
    {
        using HeadlessHost host = Begin(out Steps steps, out LibraryLog log);
        steps.AddStep<First>();
        steps.AddStep<Second>();
        steps.AddStep<First>();
        steps.AddStep<Unmarked>();
        steps.Start();
        // Even a step that has nothing to wait for reports in a later frame.
        Assert.Equal(["First"], s_happened);
        Assert.True(host.RunUntil(() => s_happened.Contains("end")));
        Assert.Equal(["First", "Second", "end"], s_happened);
        Assert.Equal(
            ["Error: GuideQueue::AddStep Unmarked StepTypeAttribute not found !", "Info: GuideQueue Start => First", "Info: GuideQueue End  => First", "Info: GuideQueue Start => Second"],
            log.Take()[..4]);
    }

    [Theory]
    [InlineData(3, 3, 0)]
    [InlineData(5, 5, 0)]
    [InlineData(6, 5, 1)]
    [InlineData(8, 5, 3)]
    public void A_failing_step_tries_five_times_before_the_player_decides(int failures, int logged, int questions)
    {
        using HeadlessHost host = Begin(out Steps steps, out LibraryLog log);
        Shaky.Failures = failures;
        steps.AddStep<Shaky>();
        steps.Start();
        for (int asked = 0; asked < questions; asked++)
        {
            Assert.True(host.RunUntil(() => Guide.Ins.messageBox.SceneObject.ActiveSelf));
            Assert.Equal("It shakes.", Guide.Ins.messageBox.content.Content);
            host.Run(1f);
            Guide.Ins.messageBox.btnSure.Click();
        }
        Assert.True(host.RunUntil(() => s_happened.Contains("end")));
        Assert.Equal(logged, log.Take().Count(static line => line == "Error: It shook."));
        Assert.Equal(questions > 0, SceneObject.Find("GuideUI")!.FindChild("MessageBox") != null);
    }

    [Fact]
    public void A_step_that_breaks_does_not_leave_the_player_alone()
    {
        using HeadlessHost host = Begin(out Steps steps, out LibraryLog log);
        steps.AddStep<Broken>();
        steps.Start();
        host.Step();
        Assert.Equal("StepError", Guide.Ins.messageBox.content.Content);
        Assert.Contains(log.Take(), static line => line.StartsWith("Error: GuideQueue Broken exception => ") && line.Contains("snap"));
        Guide.Ins.messageBox.btnSure.Click();
        Assert.True(host.RunUntil(() => s_happened.Contains("end")));
    }

    [Fact]
    public void Nothing_begins_once_the_game_ends()
    {
        using HeadlessHost host = Begin(out Steps steps, out _);
        steps.AddStep<First>();
        steps.AddStep<Second>();
        steps.Start();
        App.Quit();
        host.Step();
        host.Step();
        Assert.Equal(["First"], s_happened);
    }

    private static HeadlessHost Begin(out Steps steps, out LibraryLog log)
    {
        HeadlessHost host = new();
        s_happened.Clear();
        log = new LibraryLog();
        steps = new Steps();
        return host;
    }

    private sealed class Steps : GuideQueue
    {
        protected override void OnGuideFinished() => s_happened.Add("end");
    }

    public abstract class Step : EnvironmentStep
    {
        public override void Start()
        {
            s_happened.Add(GetType().Name);
            Finish();
        }
    }

    [StepType(typeof(First), 0, Guide.MsgBoxType.Ok)]
    public class First : Step;

    [StepType(typeof(Second), 0, Guide.MsgBoxType.Ok)]
    public class Second : Step;

    public class Unmarked : Step;

    [StepType(typeof(Shaky), 5, Guide.MsgBoxType.ForceRetry)]
    public class Shaky : Step
    {
        public static int Failures { get; set; }

        public override void Start() => Finish(isGood: Failures-- <= 0);

        public override string ToError() => "It shook.";

        public override string ToMessage() => "It shakes.";
    }

    [StepType(typeof(Broken), 0, Guide.MsgBoxType.Ok)]
    public class Broken : Step
    {
        private bool _hasSnapped;

        public override void Start()
        {
            if (!_hasSnapped)
            {
                _hasSnapped = true;
                throw new InvalidOperationException("snap");
            }
            Finish();
        }
    }
}
