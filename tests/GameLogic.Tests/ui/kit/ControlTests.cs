/*
 * Tests the kit's controls on stages built from markup: toggle groups, images, outlined and
 * pierced touch areas, rolling and floating numbers, late textures and text input. A test fetches
 * controls by name, acts on them by method call or simulated touch, lets the host run where time
 * matters, and compares what listeners heard or what is shown. Touch positions are given in canvas
 * units from the middle of a control and multiplied by the canvas scale to reach the screen.
 */
using System.Numerics;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public class ControlTests
{
    /// <summary>
    /// The toggleIndex values run from -1 to 1 while the places in the group run from 0 to 2, so
    /// mixing up the two kinds of number shows at once. Y starts on.
    /// </summary>
    private const string Tabs = """
        <CToggleGroup name="tabs">
          <CToggle name="X" rect="100x100 at -200,0" group=".." toggleIndex="-1"><HitArea/></CToggle>
          <CToggle name="Y" rect="100x100" group=".." toggleIndex="0" isOn="true"><HitArea/></CToggle>
          <CToggle name="Z" rect="100x100 at 200,0" group=".." toggleIndex="1"><HitArea/></CToggle>
        </CToggleGroup>
        """;

    /// <summary>
    /// "select" looks for a toggleIndex and "set" for a place: "set 2" reaches Z, whose toggleIndex
    /// is 1. A number that fits no toggle, such as 5 or place 3, leaves Y on and tells nobody. With
    /// all toggles off both numbers read -1.
    /// </summary>
    [Theory]
    [InlineData("select -1", "Y off, group X, X on, group X", -1, 0)]
    [InlineData("select 5", "", 0, 1)]
    [InlineData("set 2", "Y off, group Z, Z on, group Z", 1, 2)]
    [InlineData("set 3", "", 0, 1)]
    [InlineData("tap Z", "Y off, group Z, Z on", 1, 2)]
    [InlineData("tap Y", "group Y, Y on", 0, 1)]
    [InlineData("all off", "Y off", -1, -1)]
    public void One_toggle_of_a_group_is_on(string deed, string told, int number, int place)
    {
        using Stage stage = new(Tabs);
        CToggleGroup group = stage.Get<CToggleGroup>("tabs");
        List<string> heard = [];
        group.OnNotifyToggleOnEvent.Add(toggle => heard.Add("group " + toggle.Name));
        // Group and toggles write to one list, so the order between their events is checked too.
        // Choosing by code tells the group both before and after the toggle's own event, a tap
        // only before it; tapping the toggle that is already on still tells both.
        foreach (CToggle toggle in group.Toggles)
        {
            toggle.onValueChanged.Add(isOn => heard.Add($"{toggle.Name} {(isOn ? "on" : "off")}"));
        }
        switch (deed.Split(' '))
        {
            case ["select", string index]:
                group.SelectedIndex(int.Parse(index));
                break;
            case ["set", string index]:
                group.SetIndex(int.Parse(index));
                break;
            case ["tap", string name]:
                stage.Tap("tabs/" + name);
                break;
            default:
                group.SetAllTogglesOff();
                break;
        }
        Assert.Equal(told, string.Join(", ", heard));
        Assert.Equal((number, place), (group.selectToggleIndex, group.selectIndex));
    }

    [Fact]
    public void Images_find_their_sprites_by_name()
    {
        using Stage stage = new("""<CImage name="a" sprite="CommonUI/Lock"/><CImage name="b" atlasName="CommonUI" spriteName="Lock"/>""");
        LibraryLog log = new();
        foreach (string name in (string[])["a", "b"])
        {
            CImage image = stage.Get<CImage>(name);
            Assert.Equal(("Lock", "Lock", "CommonUI"), (image.Sprite!.Name, image.CurName, image.CurAtlasName));
            image.ChangeSprite("Coin");
            Assert.Equal("Coin", image.OverrideSprite!.Name);
            // An empty name removes the override, so the image falls back to its own sprite.
            image.ChangeSprite("");
            Assert.Null(image.OverrideSprite);
            image.ChangeAtlasSprite("CommonUI", "Star");
            // An unknown atlas leaves Star in place. Asking twice logs one error per image, and
            // Take empties the log before the second image has its turn.
            image.ChangeAtlasSprite("Nowhere", "Star");
            image.ChangeAtlasSprite("Nowhere", "Star");
            Assert.Equal("Star", image.OverrideSprite!.Name);
            Assert.Single(log.Take(), "Error: GetAtlas Faild ,this Atlas Name:Nowhere");

            Material? normal = image.Material;
            image.SetGray(true);
            Assert.True(MaterialExtension.IsGray(image.Material));
            image.SetGray(false);
            // The very same material must return, not an equal copy.
            Assert.Same(normal, image.Material);
        }
    }

    [Fact]
    public void An_image_shows_its_states_by_number()
    {
        using Stage stage = new("""<CStateImage name="lamp" atlasName="CommonUI" spriteName="Lock" states="Lock;Coin;Star"/>""");
        CStateImage lamp = stage.Get<CStateImage>("lamp");
        // Going from 2 down to 0 makes each assignment a real change, including the last one back
        // to Lock, the sprite the image was declared with.
        foreach ((int state, string shown) in new[] { "Lock", "Coin", "Star" }.Index().Reverse())
        {
            lamp.State = state;
            // The state may be shown by the override or by the image's own sprite, so either is
            // accepted.
            Assert.Equal((state, shown), (lamp.State, (lamp.OverrideSprite != null ? lamp.OverrideSprite : lamp.Sprite)!.Name));
        }
        lamp.ChangeSprite("Gem");
        // Gem is not among the states, so no number fits.
        Assert.Equal(-1, lamp.State);
    }

    // The corner between both arms of an L lies outside.
    [Theory]
    [InlineData(-100f, -100f, true)]
    [InlineData(100f, -100f, true)]
    [InlineData(-100f, 100f, true)]
    [InlineData(100f, 100f, false)]
    public void An_outlined_image_is_touched_inside_its_outline(float x, float y, bool isHit)
    {
        using Stage stage = new("""
            <CButton name="below" rect="400x400"><HitArea/></CButton>
            <PolygonImage name="land" rect="400x400" pivot="top-right" points="0,0;1,0;1,0.5;0.5,0.5;0.5,1;0,1"/>
            """);
        List<string> told = [];
        stage.Get<CButton>("below").onClick.Add(() => told.Add("below"));
        stage.Get<PolygonImage>("land").onClickDown.Add(() => told.Add("land"));
        // The outline is in fractions of the rect: an offset of 100 on a side of 400 is 0.75, and
        // (0.75, 0.75) lies in the cut corner, where the touch must fall through to the button.
        // The pivot in a corner checks that the outline follows the rect and not the pivot.
        Hands.Tap(Hands.MiddleOf(stage["land"]) + new Vector2(x, y) * stage.Get<PolygonImage>("land").Canvas!.ScaleFactor);
        stage.Finish();
        Assert.Equal([isHit ? "land" : "below"], told);
    }

    [Fact]
    public void Numbers_count_to_their_value_or_rise_and_fade()
    {
        using Stage stage = new("""
            <RollNumEffect name="gold" content="0"/>
            <FlowNumEffect name="gains" template="Number"><FlowNumText name="Number" rect="200x50" active="false" height="100"/></FlowNumEffect>
            """);
        RollNumEffect gold = stage.Get<RollNumEffect>("gold");
        // Nine billion does not fit in 32 bits, so the rolling number must be a long throughout.
        gold.RollTo(9_000_000_000);
        stage.Host.Run(0.1f);
        Assert.InRange(gold.Number, 1, 8_999_999_999);
        // A new target in the middle of a roll replaces the old one.
        gold.RollTo(120);
        stage.Host.Run(0.6f);
        Assert.Equal("120", gold.text);

        // Two at once rise one behind the other, and both serve again.
        FlowNumEffect gains = stage.Get<FlowNumEffect>("gains");
        for (int round = 0; round < 2; round++)
        {
            gains.Flow(5);
            stage.Host.Run(0.4f);
            gains.Flow(-7);
            stage.Host.Run(0.2f);
            FlowNumText[] shown = [.. gains.SceneObject.GetComponentsInChildren<FlowNumText>()];
            // The 5 has risen for 0.6 seconds and the -7 for 0.2, so ordering by height puts -7
            // first.
            Assert.Equal(["-7", "5"], shown.OrderBy(static number => number.Transform.LocalPosition.Y).Select(static number => number.text));
            Assert.All(shown, static number => Assert.InRange(number.Color.A, 0.1f, 0.99f));
            stage.Host.Run(1f);
        }
        // The inactive template and two copies: a second round that made new copies instead of
        // reusing the finished ones would leave more children.
        Assert.Equal(3, gains.Transform.ChildCount);
        Assert.All(gains.SceneObject.GetComponentsInChildren<FlowNumText>(), static number => Assert.Equal(0f, number.Color.A));
    }

    [Fact]
    public void An_image_shows_the_texture_that_was_asked_for_last()
    {
        using Stage stage = new("""<CRawImage name="icon" isDynamic="true"/><CRawImage name="fixed"/>""");
        LibraryLog log = new();
        Texture first = new(1, 1), second = new(1, 1), third = new(1, 1);
        Resources.Give("first", first);
        Resources.Give("second", second);
        Resources.Give("third", third);
        CRawImage icon = stage.Get<CRawImage>("icon");
        List<string> answers = [];
        void Ask(string path) => UGUIUtility.SetRawImage(icon, path, (isShown, _) => answers.Add($"{path} {isShown}"));

        Ask("first");
        // Asked before the first has arrived, so the first is answered with False and never shown.
        Ask("second");
        stage.Host.Run(0.1f);
        Assert.Same(second, icon.Texture);
        Ask("third");
        // Going back to the texture already on display calls off the third. This repeated request
        // brings no answer of its own, which is why the list holds "second True" once.
        Ask("second");
        stage.Host.Run(0.1f);
        Assert.Same(second, icon.Texture);
        Ask("missing");
        // Clearing also ends the pending request, which is answered with False.
        icon.Clear();
        stage.Host.Run(0.1f);
        Assert.Null(icon.Texture);
        Assert.Equal(["first False", "second True", "third False", "missing False"], answers);

        // The template's own texture may be the late one.
        Resources.Give("fourth", new Texture(1, 1));
        CRawImage late = SceneObject.Instantiate(Importers.Template("late", "<CRawImage isDynamic='true' isLoadAsync='true' texturePath='fourth'/>")).GetComponent<CRawImage>()!;
        // The template has begun loading its own texture. The first check shows the new one up
        // without a step, the second that the late "fourth" does not replace it.
        UGUIUtility.SetRawImage(late, "second");
        Assert.Same(second, late.Texture);
        stage.Host.Run(0.1f);
        Assert.Same(second, late.Texture);

        UGUIUtility.SetRawImage(stage.Get<CRawImage>("fixed"), "first");
        Assert.Contains("Error: Set rawImage failed, this rawImage is not dynamic.imageName=fixed", log.Take());
    }

    [Theory]
    [InlineData("", "")]
    [InlineData("circle", "0,0 0,60")]
    [InlineData("rect", "0,0 100,0")]
    [InlineData("two", "0,0 100,0 300,0")]
    [InlineData("two rect", "0,0 100,0")]
    [InlineData("two circle", "0,0 0,60")]
    public void A_cover_lets_touches_through_its_holes(string holes, string open)
    {
        using Stage stage = new("""<Button name="below" rect="800x800"><HitArea/></Button><HoleImage name="cover" rect="800x800" pivot="top-left"/>""");
        HoleImage cover = stage.Get<HoleImage>("cover");
        // Splitting an empty string gives one empty entry, which matches no case, so that run has
        // no hole. Each call replaces the holes set before it: "two rect" no longer opens 300,0.
        foreach (string hole in holes.Split(' '))
        {
            switch (hole)
            {
                case "circle":
                    cover.SetHole(Vector2.Zero, 100f);
                    break;
                case "rect":
                    cover.SetHoleRect(Vector2.Zero, 200f, 100f);
                    break;
                case "two":
                    cover.SetHoleRect(Vector2.Zero, 200f, 100f, new Vector2(300f, 0f), 50f, 50f);
                    break;
            }
        }
        // A hole of 200 by 100 reaches 100 sideways and 50 up, so 100,0 on its edge is open and
        // 0,60 is not. The circle is the reverse: it opens 0,60 but not 100,0.
        IEnumerable<string> through = ((string[])["0,0", "100,0", "0,60", "300,0"]).Where(point =>
            Canvases.Under(Hands.MiddleOf(stage["below"]) + (Vector2)ValueText.Parse(point, typeof(Vector2)) * cover.Canvas!.ScaleFactor)!.Name == "below");
        Assert.Equal(open, string.Join(' ', through));
    }

    /// <summary>
    /// Latin letters, digits, spaces, Chinese characters and full-width forms stay, Cyrillic and
    /// emoji go. An emoji is two chars in UTF-16, and neither half may remain.
    /// </summary>
    [Theory]
    [InlineData("Aa 9", "Aa 9")]
    [InlineData("沙漠，Ａ", "沙漠，Ａ")]
    [InlineData("Жb😀c", "bc")]
    public void Names_are_written_in_english_and_chinese(string typed, string text)
    {
        using Stage stage = new("""<CInputField name="name" characterValidation="AlphabetIntChinese"><HitArea/></CInputField>""");
        CInputField field = stage.Get<CInputField>("name");
        // The field has to be active, with a step passed, before the typed keys are sent.
        field.ActivateInputField();
        stage.Host.Step();
        Hands.Type(typed);
        stage.Finish();
        Assert.Equal(text, field.text);
    }
}
