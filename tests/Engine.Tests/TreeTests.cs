using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class TreeTests
{
    private static readonly List<string> s_diary = [];

    /// <summary>Writes down its callbacks and runs for a number of ticks.</summary>
    private sealed class Note : ActionTask
    {
        public string Text = "";
        public int Ticks;
        public TreeStatus Result = TreeStatus.Success;
        public bool All;
        private int _left;

        protected internal override void OnAwake() => Write("awake");
        protected internal override void OnBehaviorRestart() => Write("restart");
        protected internal override void OnBehaviorComplete() => Write("complete");
        protected internal override void OnPause(bool paused) => Write(paused ? "pause" : "resume");
        protected internal override void OnLateUpdate() => Write("late");
        protected override void OnEnd() => s_diary.Add($"-{Text}");

        protected override void OnStart()
        {
            s_diary.Add($"+{Text}");
            _left = Ticks;
        }

        protected override TreeStatus OnUpdate() => _left-- > 0 ? TreeStatus.Running : Result;

        private void Write(string what)
        {
            if (All)
            {
                s_diary.Add($"{Text} {what}");
            }
        }
    }

    private sealed class IsSet : ConditionTask
    {
        public SharedBool Flag = null!;
        public static int Asked;

        protected override TreeStatus OnUpdate()
        {
            Asked++;
            return Flag.Value ? TreeStatus.Success : TreeStatus.Failure;
        }
    }

    /// <summary>Does whatever the test wants in the middle of a tick.</summary>
    private sealed class Do : ActionTask
    {
        public static Action<BehaviorTree> What = static _ => { };

        protected override TreeStatus OnUpdate()
        {
            s_diary.Add("do");
            What(Tree);
            return TreeStatus.Success;
        }
    }

    private sealed class Stillborn : ActionTask
    {
        public Stillborn() => throw new InvalidOperationException("as always");
    }

    private sealed record Shot(string Name);

    private sealed class SharedShot : SharedVariable<Shot>;

    private sealed class Setting
    {
        public SharedInt Index = 5;
        public Vector3 Distance;
    }

    private sealed class Many : ActionTask
    {
        public float Number = 1f;
        public List<string> Names = [];
        public Curve? Curve;
        public Color Color;
        public SharedShot Shot = null!;
        public SharedVector3 Place = null!;
        public SharedFloat Range = 2f;
        public Setting Setting = new();
    }

    private static TreeAsset Read(string tasks, string variables = "") =>
        TreeAsset.Read("trees/Test", $"<Tree>\n<Variables>{variables}</Variables>\n{tasks}\n</Tree>");

    private static BehaviorTree Grow(string tasks, string variables = "")
    {
        s_diary.Clear();
        BehaviorTree tree = new SceneObject("monster").AddComponent<BehaviorTree>();
        tree.Asset = Read(tasks, variables);
        return tree;
    }

    private static string Diary()
    {
        string diary = string.Join(" ", s_diary);
        s_diary.Clear();
        return diary;
    }

    [Theory]
    [InlineData("<Sequence><Note text='a'/><Note text='b' result='Failure'/><Note text='c'/></Sequence>", "+a -a +b -b")]
    [InlineData("<Selector><Note text='a' result='Failure'/><Note text='b' ticks='1'/><Note text='c'/></Selector>", "+a -a +b | -b")]
    [InlineData("<Parallel><Note text='a' ticks='1'/><Note text='b'/></Parallel>", "+a +b -b | -a")]
    [InlineData("<Parallel><Note text='a' ticks='9'/><Note text='b' ticks='1' result='Failure'/></Parallel>", "+a +b | -b -a")]
    [InlineData("<Repeat><Note text='a' result='Failure'/></Repeat>", "+a -a | +a -a | +a -a")]
    [InlineData("<Sequence><Invert><Note text='a' result='Failure'/></Invert><Note text='b'/></Sequence>", "+a -a +b -b")]
    public void Branches_give_turns(string tasks, string expected)
    {
        using HeadlessHost host = new();
        BehaviorTree tree = Grow(tasks);
        List<string> ticks = [];
        for (int i = 0; i < 3 && tree.IsRunning; i++)
        {
            host.Step();
            ticks.Add(Diary());
        }
        Assert.Equal(expected, string.Join(" | ", ticks));
    }

    [Fact]
    public void A_tree_that_cannot_be_made_stops_no_other()
    {
        using HeadlessHost host = new();
        using LogLines log = new();
        Grow("<Stillborn/>");
        Grow("<Note text='a'/>");
        host.Step();
        Assert.Equal("+a -a", Diary());
        Assert.Contains("monster", Assert.Single(log.Take()));
    }

    [Fact]
    public void A_branch_with_abort_takes_over_from_later_ones()
    {
        using HeadlessHost host = new();
        BehaviorTree tree = Grow("""
            <Repeat><Selector>
              <Sequence abort="true"><IsSet flag="$Dead"/><Note text="die" ticks="9"/></Sequence>
              <Sequence><Note text="see"/><Note text="attack" ticks="99"/></Sequence>
              <Note text="idle"/>
            </Selector></Repeat>
            """, "<SharedBool name='Dead'/>");
        host.Run(0.1f);
        Assert.Equal("+see -see +attack", Diary());
        ((SharedBool)tree.GetVariable("Dead")!).Value = true;
        IsSet.Asked = 0;
        host.Run(0.1f);
        Assert.Equal("-attack +die", Diary());
        Assert.Equal(1, IsSet.Asked);
    }

    [Fact]
    public void Running_starts_nothing_before_the_next_tick_and_variables_outlive_a_stop()
    {
        using HeadlessHost host = new();
        BehaviorTree tree = Grow("<Sequence><IsSet flag='$Ready'/><Note text='a' ticks='9' all='true'/></Sequence>", "<SharedBool name='Ready'/>");
        tree.Run();
        Assert.Equal("", Diary());
        ((SharedBool)tree.GetVariable("Ready")!).Value = true;
        host.Step();
        Assert.Equal("a awake +a a late", Diary());
        tree.Stop();
        Assert.Equal("-a a complete", Diary());
        host.Step();
        tree.Run();
        Assert.Equal("", Diary());
        host.Step();
        Assert.Equal("a awake a restart +a a late", Diary());
    }

    [Fact]
    public void A_paused_tree_goes_on_where_it_stood()
    {
        using HeadlessHost host = new();
        BehaviorTree tree = Grow("<Sequence><Note text='a' ticks='2' all='true'/><Note text='b' ticks='9'/></Sequence>");
        host.Step();
        Diary();
        tree.Pause();
        host.Run(0.2f);
        tree.Resume();
        Assert.Equal("a pause a resume", Diary());
        host.Step();
        host.Step();
        Assert.Equal("a late -a +b", Diary());
    }

    [Fact]
    public void Another_asset_on_a_running_tree_ends_the_old_one_and_runs()
    {
        using HeadlessHost host = new();
        BehaviorTree tree = Grow("<Sequence><Do/><Note text='old'/></Sequence>");
        TreeAsset next = Read("<Note text='new' ticks='9'/>");
        Do.What = acting => acting.Asset = next;
        host.Step();
        Assert.Equal("do", Diary());
        host.Step();
        Assert.Equal("+new", Diary());
        tree.Asset = null;
        tree.Asset = Read("<Note text='newer' ticks='9'/>");
        host.Step();
        Assert.Equal("-new +newer", Diary());
    }

    [Theory]
    [InlineData("<Sequence><Do/><Note text='behind'/></Sequence>")]
    [InlineData("<Parallel><Do/><Note text='beside'/></Parallel>")]
    [InlineData("<Repeat><Selector><Invert><Do/></Invert><Note text='else'/></Selector></Repeat>")]
    public void An_object_may_go_to_its_pool_and_come_back_inside_its_tick(string tasks)
    {
        using HeadlessHost host = new();
        BehaviorTree tree = Grow(tasks);
        Do.What = acting =>
        {
            acting.Stop();
            acting.Enabled = false;
            acting.SceneObject.SetActive(false);
            // The pool hands the same object out at once.
            Do.What = static _ => { };
            acting.SceneObject.SetActive(true);
            acting.Enabled = true;
            acting.Run();
        };
        host.Step();
        Assert.Equal("do", Diary());
        Assert.True(tree.IsRunning);
        host.Step();
        Assert.Equal("do +", Diary()[..4]);
    }

    [Fact]
    public void A_task_may_destroy_its_own_object()
    {
        using HeadlessHost host = new();
        using LogLines log = new();
        BehaviorTree tree = Grow("<Sequence><Note text='a' all='true'/><Do/><Note text='b'/></Sequence>");
        Do.What = static acting => EngineObject.DestroyNow(acting.SceneObject);
        host.Run(0.1f);
        Assert.Equal("a awake +a -a do a complete", Diary());
        Assert.True(tree == null);
        Assert.Empty(log.Take());
    }

    [Fact]
    public void A_task_that_throws_fails_and_is_logged_once()
    {
        using HeadlessHost host = new();
        using LogLines log = new();
        Grow("<Repeat><Selector><Do/><Note text='else'/></Selector></Repeat>");
        Do.What = static _ => throw new InvalidOperationException("oh");
        host.Step();
        Assert.Equal("do +else -else", Diary());
        host.Run(0.1f);
        Assert.StartsWith("Do in the tree of 'monster': System.InvalidOperationException: oh", Assert.Single(log.Take()));
    }

    [Fact]
    public void Tasks_take_their_values_from_the_file()
    {
        using HeadlessHost host = new();
        BehaviorTree tree = Grow("""
            <Many number="2.5" names="Attack1;Attack2" curve="0:0 1:1" color="#FF0000" shot="$Shot" place="1,2,3">
              <Setting index="$Index" distance="0,4,-8"/>
            </Many>
            """, "<SharedShot name='Shot'/><SharedInt name='Index' value='3'/>");
        Many many = (Many)tree.Asset!.Grow(tree).Root;
        Assert.Equal((2.5f, 0.5f, new Color(1, 0, 0)), (many.Number, many.Curve!.Evaluate(0.5f), many.Color));
        Assert.Equal(["Attack1", "Attack2"], many.Names);
        Assert.Equal((new Vector3(1, 2, 3), 2f, new Vector3(0, 4, -8), 3), (many.Place.Value, many.Range.Value, many.Setting.Distance, many.Setting.Index.Value));
        Assert.True(many.Shot.IsBound && many.Setting.Index.IsBound);
        Assert.False(many.Place.IsBound);
    }

    [Fact]
    public void Mistakes_are_reported_with_file_and_line_and_the_rest_works()
    {
        using HeadlessHost host = new();
        using LogLines log = new();
        Grow("""
            <Selector>
              <Jump height="3"/>
              <IsSet flag="$Nobody"/>
              <Note text="a" volume="3" ticks="many"/>
            </Selector>
            """);
        Assert.Equal(
        [
            "trees/Test.tree(4): There is no task 'Jump'.",
            "trees/Test.tree(5): IsSet.flag: the tree has no variable 'Nobody'.",
            "trees/Test.tree(6): Note has no 'volume'.",
            "trees/Test.tree(6): Note.ticks: 'many' is neither a number nor a layer.",
        ], log.Take());
        host.Step();
        Assert.Equal("+a -a", Diary());
    }

    [Fact]
    public void A_tree_without_an_asset_says_so_once()
    {
        using HeadlessHost host = new();
        using LogLines log = new();
        BehaviorTree tree = new SceneObject("monster").AddComponent<BehaviorTree>();
        host.Step();
        Assert.Empty(log.Take());
        tree.Run();
        host.Run(0.1f);
        Assert.Contains("'monster'", Assert.Single(log.Take()));
        Assert.Null(tree.GetVariable("Params"));
    }

    [Fact]
    public void Events_reach_all_who_listen_even_when_one_leaves_or_throws()
    {
        using HeadlessHost host = new();
        using LogLines log = new();
        BehaviorTree tree = new SceneObject("camera").AddComponent<BehaviorTree>();
        List<string> heard = [];
        void Once(Shot shot)
        {
            tree.UnregisterEvent<Shot>("shake", Once);
            throw new InvalidOperationException("once");
        }
        tree.RegisterEvent<Shot>("shake", Once);
        tree.RegisterEvent<Shot>("shake", shot => heard.Add(shot.Name));
        tree.SendEvent("shake", new Shot("a"));
        tree.SendEvent("shake", new Shot("b"));
        tree.SendEvent("turn", new Shot("c"));
        Assert.Equal(["a", "b"], heard);
        Assert.Single(log.Take());
    }

    private sealed class GoTo : NavigationTask
    {
        public Vector3 Place;

        protected override TreeStatus OnUpdate()
        {
            SetDestination(Place);
            return HasArrived() ? TreeStatus.Success : TreeStatus.Running;
        }
    }

    [Fact]
    public void A_task_that_walks_moves_the_agent_until_it_ends()
    {
        using HeadlessHost host = new();
        SceneObject tile = new("tile") { Layer = Layers.Tile };
        tile.AddComponent<BoxCollider>().Size = new Vector3(100, 0, 100);
        tile.AddComponent<NavigationSurface>().Build();
        BehaviorTree tree = Grow("""
            <Sequence>
              <GoTo place="0,0,10" speed="6" arriveDistance="2"/>
              <GoTo place="0,0,30" stopOnTaskEnd="false" updateRotation="false"/>
            </Sequence>
            """);
        NavigationAgent agent = tree.SceneObject.AddComponent<NavigationAgent>();
        host.Run(1f);
        Assert.Equal(6f, agent.Velocity.Z, 1);
        tree.Pause();
        host.Run(1f);
        Assert.Equal(0f, agent.Velocity.Z);
        tree.Resume();
        Assert.True(host.RunUntil(() => agent.Destination.Z == 30f));
        Assert.InRange(agent.Transform.Position.Z, 8f, 8.2f);
        Assert.Equal((6f, false), (agent.Speed, agent.UpdateRotation));
        tree.Stop();
        host.Run(1f);
        Assert.Equal(6f, agent.Velocity.Z, 1);
    }

    [Fact]
    public void Ticking_allocates_nothing()
    {
        using HeadlessHost host = new();
        Grow("""
            <Parallel>
              <Repeat><Selector><Sequence abort="true"><IsSet/><StopTree/></Sequence><Invert><IsSet/></Invert></Selector></Repeat>
              <Repeat><Parallel><IsSet/><IsSet/></Parallel></Repeat>
            </Parallel>
            """);
        for (int i = 0; i < 50; i++)
        {
            RunningTrees.Tick();
        }
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            RunningTrees.Tick();
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
