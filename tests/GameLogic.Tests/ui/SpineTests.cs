/*
 * Drives both kinds of spine creator through one set of checks, and tests the pool behind
 * SpineAnimations. The creator tests get a creator from Make, have it build a figure, and read the
 * result back from the stage, the material or the log. A figure answers only to the kind of
 * creator that made it, and its removal is looked for after the host has stepped. Each test opens
 * its own game or host and disposes it at the end.
 */
using GameLogic.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public class SpineTests
{
    private const string Fennec = "puppets/Fennec";

    /// <summary>
    /// Without a loader the data is built from both path and look; a given loader sees the path
    /// alone, so a test can supply ready data or throw.
    /// </summary>
    private static ISpineCreator Make(bool isForPanels, Func<string, SpineData?>? load = null)
    {
        ISpineCreator creator = isForPanels ? new UISpineCreator() : new SpineCreator();
        creator.Init((path, look) => load is null ? new SpineData(path, look) : load(path), path => path == "" ? null : new SceneObject("figure", typeof(RectTransform)));
        return creator;
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_creator_leads_its_own_figures(bool isForPanels)
    {
        using PanelGame game = new();
        ISpineCreator creator = Make(isForPanels), other = Make(!isForPanels);
        Component figure = creator.CreatSpine(Fennec, "", "idle", true)!;
        IPuppetStage stage = (IPuppetStage)figure;
        Assert.Equal((true, 5f), (stage.Puppet != null, stage.Motion!.Length(0)));
        // The refused "idle" comes after "greet", so the length of 2.6 read next, not the 5 of
        // "idle", shows that the other creator changed nothing.
        Assert.Equal((true, false, false), (creator.PlayAnimation(figure, "greet", false), other.PlayAnimation(figure, "idle", true), creator.PlayAnimation(null, "idle", true)));
        Assert.Equal(2.6f, stage.Motion.Length(0), 1e-3f);
        Assert.Equal((false, true), (other.StopAnimation(figure), creator.StopAnimation(figure)));
        Assert.Equal(0f, stage.Motion.Length(0));

        Assert.False(other.ChangeDataAsset(figure, "", "", Fennec, "", "idle", true));
        // True means the figure was accepted, not that anything is shown: an unknown asset leaves
        // it with neither puppet nor motion, and playing on it still answers true.
        Assert.True(creator.ChangeDataAsset(figure, "", "", "nowhere", "", "idle", true));
        Assert.Equal((null, null), (stage.Puppet, stage.Motion));
        Assert.True(creator.PlayAnimation(figure, "idle", true));
        Assert.Null(creator.CreatSpine("", "", "idle", true));

        other.DestroySpine(figure, "", "");
        game.Host.Step();
        Assert.True(figure != null);
        creator.DestroySpine(figure, "", "");
        game.Host.Step();
        // The variable still holds its reference; a destroyed engine object compares equal to
        // null.
        Assert.Equal((true, false), (figure == null, creator.PlayAnimation(figure, "idle", true)));
    }

    [Fact]
    public void A_figure_can_have_a_look_of_its_own()
    {
        using PanelGame game = new();
        Resources.Give("materials/Shiny", new Material("shine"));
        SpineData data = new(Fennec, "materials/Shiny");
        PuppetGraphic figure = (PuppetGraphic)Make(isForPanels: true, _ => data).CreatSpine(Fennec, "", "greet", false)!;
        Assert.Equal(("shine", 2.6f, 0f), (figure.Material!.Shader, MathF.Round(LuaTools.GetSpineTime(figure, 0), 2), LuaTools.GetSpineTime(figure, 7)));
        Assert.NotSame(Resources.Load<Material>("materials/Shiny"), figure.Material);
        // The second call must find nothing left to release and log no error.
        data.Destroy();
        data.Destroy();
        Assert.Equal(("", null, null), (data.AssetPath, data.dataAsset, data.material));
        Assert.DoesNotContain(game.Log.Take(), line => line.StartsWith("Error"));

        Assert.Null(Make(isForPanels: true, _ => throw new InvalidOperationException("no paper")).CreatSpine(Fennec, "", "greet", false));
        // Take also empties the log, so this error is absent from the exact list compared below.
        Assert.Equal("Error: UISpineCreator::CreatSpine exception => no paper", game.Log.Take()[^1]);
        Assert.Null(new SpineData("puppets/Nobody", "materials/None").material);
        Assert.Equal(["Error: SpineData there is no puppet puppets/Nobody", "Error: Load material Faild :materials/None"], game.Log.Take().Where(line => line.StartsWith("Error")));
    }

    [Fact]
    public void Released_movements_come_back_empty()
    {
        using HeadlessHost host = new();
        SpineAnimations first = SpineAnimations.Creat();
        first.fTime.AddRange([1f, 2f, 3f]);
        first.animName.AddRange(["idle", "greet"]);
        first.iCurIndex = 1;
        Assert.Equal((false, 2f, "greet"), (first.IsOver, first.NextTimne, first.NextName));
        // Three times but two names: index 2 still has a time, and the missing name reads as
        // empty.
        first.iCurIndex = 2;
        Assert.Equal((false, 3f, ""), (first.IsOver, first.NextTimne, first.NextName));
        SpineAnimations.Release(first);
        SpineAnimations again = SpineAnimations.Creat();
        Assert.Same(first, again);
        Assert.Equal((true, 0f, "", 0), (again.IsOver, again.NextTimne, again.NextName, again.iCurIndex));
        Assert.NotSame(again, SpineAnimations.Creat());
    }
}
