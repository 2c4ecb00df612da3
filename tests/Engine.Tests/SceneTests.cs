using Xunit;

namespace Velmora.Engine.Tests;

public class SceneTests
{
    private sealed class Guest : Component
    {
        public static readonly List<string> Diary = [];
        public Guest? Friend;

        protected override void Awake() => Diary.Add($"{Name} meets {SceneObject.Find("Second")?.Name}, knows {(Friend == null ? "nobody" : Friend.Name)}");

        protected override void OnDestroy() => Diary.Add($"{Name} leaves");
    }

    [Fact]
    public void A_new_scene_wakes_after_the_old_one_has_gone()
    {
        using HeadlessHost host = new();
        using PackagedFiles files = new();
        files.Add("Scenes/Town.scene", """
            <Scene>
              <Guest name="First" position="0,0,0" friend="/Second"/>
              <Guest name="Second" position="1,0,0"/>
              <Guest name="Hidden" position="1,0,0" active="false"/>
            </Scene>
            """);
        Guest.Diary.Clear();
        SceneObject old = new("Old", typeof(Guest)), kept = new("Kept", typeof(Guest));
        EngineObject.KeepAcrossScenes(kept);
        Guest.Diary.Clear();

        SceneChange change = Scene.LoadAsync("Resources/Scenes/Town");
        Assert.False(change.IsDone || old == null);
        Assert.True(host.RunUntil(() => change.IsDone, 1f));
        Assert.Equal(["Old leaves", "First meets Second, knows Second", "Second meets Second, knows nobody"], Guest.Diary);
        Assert.Equal("Scenes/Town", Scene.Current.Name);
        Assert.Same(kept, SceneObject.Find("Kept"));

        // Once more the same scene: new objects, as the file has them.
        SceneObject first = SceneObject.Find("First")!;
        first.Name = "Changed";
        change = Scene.LoadAsync("Assets/Resources/Scenes/Town.scene");
        Assert.False(change.IsDone);
        host.Step();
        Assert.True(change.HasBegun && first == null && SceneObject.Find("First") != null);
    }

    [Fact]
    public void A_scene_that_loads_slowly_does_not_replace_one_that_was_asked_for_later()
    {
        using HeadlessHost host = new();
        using PackagedFiles files = new();
        files.Add("Scenes/Town.scene", $"<Scene>{string.Concat(Enumerable.Repeat("<Object/>", 20_000))}</Scene>");
        files.Add("Scenes/Fight.scene", "<Scene/>");
        SceneChange ready = Scene.LoadAsync("Resources/Scenes/Fight");
        Assert.True(host.RunUntil(() => ready.IsDone, 1f));

        SceneChange slow = Scene.LoadAsync("Resources/Scenes/Town"), quick = Scene.LoadAsync("Resources/Scenes/Fight");
        Assert.True(host.RunUntil(() => slow.IsDone && quick.IsDone, 1f));
        Assert.Equal((false, true, "Scenes/Fight"), (slow.HasBegun, quick.HasBegun, Scene.Current.Name));
    }

    [Fact]
    public void A_scene_that_is_missing_changes_nothing()
    {
        using HeadlessHost host = new();
        using PackagedFiles files = new();
        using LogLines log = new();
        files.Add("Scenes/Panel.xml", "<Object/>");
        SceneObject here = new("here");
        foreach (string path in (string[])["Resources/Scenes/Nowhere", "Resources/Scenes/Panel"])
        {
            SceneChange change = Scene.LoadAsync(path);
            Assert.True(host.RunUntil(() => change.IsDone, 1f));
            Assert.Contains(path, Assert.Single(log.Take()));
            Assert.False(change.HasBegun);
            Assert.Same(here, SceneObject.Find("here"));
        }
    }
}
