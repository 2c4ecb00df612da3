using System.Numerics;
using Velmora.Engine;
using Xunit;

namespace Velmora.Engine.Tests;

public class ObjectTests
{
    private sealed class Diary : Component
    {
        public static readonly List<string> Lines = [];
        public int Number;
        public Transform? Friend;

        protected override void Awake() => Write("awake");
        protected override void OnEnable() => Write("on");
        protected override void Start() => Write("start");
        protected override void Update() => Write("update");
        protected override void LateUpdate() => Write("late");
        protected override void OnDisable() => Write("off");
        protected override void OnDestroy() => Write("gone");

        private void Write(string what) => Lines.Add($"{Name} {what}");
    }

    private sealed class Thrower : Component
    {
        protected override void Update() => throw new InvalidOperationException("as always");
    }

    [Fact]
    public void A_component_lives_through_its_callbacks_in_order()
    {
        using HeadlessHost host = new();
        Diary.Lines.Clear();
        SceneObject thing = new("a");
        thing.AddComponent<Thrower>();
        thing.AddComponent<Diary>();
        host.Step();
        thing.SetActive(false);
        host.Step();
        thing.SetActive(true);
        EngineObject.Destroy(thing);
        Assert.True(thing != null);
        host.Step();
        Assert.True(thing == null && thing!.Equals((object?)null));
        Assert.Equal("awake,on,start,update,late,off,on,update,late,off,gone", string.Join(",", Diary.Lines.Select(line => line[2..])));
    }

    [Fact]
    public void A_copy_takes_the_templates_values_and_points_into_itself()
    {
        using HeadlessHost host = new();
        Diary.Lines.Clear();
        SceneObject template = new("root", scene: null, isRect: false);
        SceneObject arm = new("arm", scene: null, isRect: false);
        arm.Transform.SetParent(template.Transform);
        arm.Transform.LocalPosition = new Vector3(1, 2, 3);
        Diary diary = template.AddComponent<Diary>();
        (diary.Number, diary.Friend) = (7, arm.Transform);
        Assert.Empty(Diary.Lines);

        SceneObject copy = SceneObject.Instantiate(template, new Vector3(10, 0, 0), Quaternion.Identity);
        Diary copied = copy.GetComponent<Diary>()!;
        Assert.Equal(["root awake", "root on"], Diary.Lines);
        Assert.Equal(7, copied.Number);
        Assert.Same(copy.Transform.Find("arm"), copied.Friend);
        Assert.Equal(new Vector3(11, 2, 3), copied.Friend!.Position);
    }

    [Fact]
    public void A_child_can_change_its_parent_without_moving_in_the_world()
    {
        using HeadlessHost host = new();
        SceneObject a = new("a"), b = new("b"), child = new("child");
        a.Transform.SetPlace(new Vector3(5, 0, 0), Maths.Euler(0, 90, 0));
        b.Transform.LocalScale = new Vector3(2);
        child.Transform.SetParent(a.Transform, keepWorld: false);
        child.Transform.LocalPosition = new Vector3(0, 0, 1);
        Assert.True(Vector3.Distance(new Vector3(6, 0, 0), child.Transform.Position) < 1e-5f, "positive yaw turns +z toward +x");
        child.Transform.SetParent(b.Transform);
        Assert.True(Vector3.Distance(new Vector3(6, 0, 0), child.Transform.Position) < 1e-5f);
        Assert.True(Vector3.Distance(new Vector3(3, 0, 0), child.Transform.LocalPosition) < 1e-5f);
        a.SetActive(false);
        Assert.True(child.ActiveInHierarchy);
        Assert.Same(child, b.FindChild("child"));
    }
}
