using Xunit;

namespace Velmora.BasicLib.Tests;

public class FrameLoopTests
{
    private sealed class Target(Action update) : IUpdate
    {
        public void Update() => update();
    }

    private sealed class Plain : ISingler
    {
        public Plain? MetInSetUp;

        public void OnInit() => MetInSetUp = Singler<Plain>.Ins;
    }

    private sealed class Lonely : SinglerMono<Lonely>
    {
        public int SetUps;

        public override void OnInit() => SetUps++;
    }

    private sealed class Broken : SinglerMono<Broken>
    {
        public override void OnInit() => throw new InvalidOperationException("no");
    }

    private class CountTask : DelayTask
    {
        public static readonly List<string> Done = [];

        public override void Execute()
        {
            Done.Add($"{GetType().Name} {taskUid}");
            if (taskUid < 0)
            {
                throw new InvalidOperationException("as asked");
            }
        }
    }

    private sealed class OtherTask : CountTask;

    private readonly List<string> _calls = [];

    [Fact]
    public void Targets_run_in_the_order_in_which_they_came()
    {
        using HeadlessHost host = new();
        Target late = new(() => _calls.Add("late"));
        Target removed = new(() => _calls.Add("removed"));
        Target changer = new(() =>
        {
            _calls.Add("changer");
            UpdateManager.Ins.Add(late);
            UpdateManager.Ins.Remove(removed);
        });
        UpdateManager.Ins.Add(changer);
        UpdateManager.Ins.Add(changer);
        UpdateManager.Ins.Add(removed);
        host.Step();
        Assert.Equal(["changer", "removed"], _calls);
        host.Step();
        Assert.Equal(["changer", "removed", "changer", "late"], _calls);
    }

    [Fact]
    public void A_target_that_throws_ends_the_pass_of_that_frame()
    {
        using HeadlessHost host = new();
        bool fails = true;
        UpdateManager.Ins.Add(new Target(() => _ = fails ? throw new InvalidOperationException("once") : 0));
        UpdateManager.Ins.Add(new Target(() => _calls.Add("second")));
        host.Step();
        Assert.Empty(_calls);
        fails = false;
        host.Step();
        Assert.Equal(["second"], _calls);
    }

    [Fact]
    public void A_plain_singleton_can_be_asked_for_inside_its_own_set_up()
    {
        using HeadlessHost host = new();
        Plain plain = Singler<Plain>.Ins;
        Assert.Same(plain, plain.MetInSetUp);
        Assert.Same(Singler<Plain>.ResetInstance(), Singler<Plain>.Ins);
        Assert.NotSame(plain, Singler<Plain>.Ins);
    }

    [Fact]
    public void A_component_singleton_sits_in_its_place_and_comes_back_when_it_was_destroyed()
    {
        using HeadlessHost host = new();
        Assert.Equal("[Manager]", UpdateManager.Ins.Transform.Parent!.Name);
        Assert.Same(UpdateManager.Ins.Transform.Parent, LateUpdateManager.Ins.Transform.Parent);

        Lonely lonely = Lonely.Ins;
        Assert.Equal(("[Lonely]", 1), (lonely.Name, lonely.SetUps));
        EngineObject.DestroyNow(lonely.SceneObject);
        Assert.NotSame(lonely, Lonely.Ins);
        Assert.Equal(1, Lonely.Ins.SetUps);

        LibraryLog log = new();
        Assert.Equal("[Broken]", Broken.Ins.Name);
        Assert.Contains("Broken could not be set up", Assert.Single(log.Take()));
    }

    [Fact]
    public void A_path_finds_or_builds_objects()
    {
        using HeadlessHost host = new();
        Assert.True(GameObjectUtils.FindGameObject(null, "a/b/c", build: false, dontDestroy: false) == null);
        SceneObject c = GameObjectUtils.FindGameObject(null, "a/b/c", build: true, dontDestroy: true)!;
        Assert.Same(c, GameObjectUtils.FindGameObject(SceneObject.Find("a"), "b/c", build: false, dontDestroy: false));
        Assert.Equal("a", c.Transform.Parent!.Parent!.Name);
        GameObjectUtils.SetLayer(SceneObject.Find("a")!, "Tile");
        Assert.Equal(Layers.Tile, c.Layer);
        MeshRenderer mesh = c.AddComponent<MeshRenderer>();
        GameObjectUtils.SetSortLayer(SceneObject.Find("a"), "High");
        GameObjectUtils.SetSortLayer(null, "High");
        Assert.Equal("High", mesh.SortingLayer);
    }

    [Fact]
    public void A_call_is_made_in_its_frame_once()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        NextManager next = Singler<NextManager>.Ins;
        next.Next(Tell, VarStore.CreateVarStore().AddString("a"));
        next.Next(Tell, VarStore.CreateVarStore().AddString("dropped"));
        next.Add(2, Tell, VarStore.CreateVarStore().AddString("b"));
        next.Next(_ => throw new InvalidOperationException("no"), null);
        next.Next(_ => next.Add(0, _ => _calls.Add("same frame"), null), null);
        next.Add(1, "named", _ => _calls.Add("cancelled"), null);
        next.Remove("named");
        host.Step();
        Assert.Equal(["a", "same frame"], _calls);
        Assert.StartsWith("Error: NextFrame::Execute failed!  StackTrace:", Assert.Single(log.Take()));
        host.Step();
        Assert.Equal(["a", "same frame", "b"], _calls);

        next.Next(Tell, null);
        next.Destroy();
        host.Step();
        Assert.Equal(3, _calls.Count);

        void Tell(VarStore varStore) => _calls.Add(varStore.GetString());
    }

    [Fact]
    public void The_same_work_is_done_once_a_frame_and_a_failing_task_holds_up_nobody()
    {
        using HeadlessHost host = new();
        LibraryLog log = new();
        CountTask.Done.Clear();
        TaskManager.Create<CountTask>(-1).Start();
        TaskManager.Create<CountTask>(7).Start();
        TaskManager.Create<CountTask>(7).Start();
        TaskManager.Create<OtherTask>(7).Start();
        TaskManager.Create<CountTask>(2, 8).Start();
        Assert.Empty(CountTask.Done);
        host.Step();
        Assert.Equal(["CountTask -1", "CountTask 7", "OtherTask 7"], CountTask.Done);
        Assert.StartsWith("Error: TaskManager::FrameUpdate failed!  StackTrace:", Assert.Single(log.Take()));
        TaskManager.Ins.Clear();
        host.Step();
        Assert.Equal(3, CountTask.Done.Count);
    }
}
