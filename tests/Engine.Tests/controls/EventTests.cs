using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class EventTests
{
    private static readonly List<string> s_told = [];

    private abstract class Teller : Component
    {
        protected void Tell(string what) => s_told.Add($"{Name} {what}");
    }

    private sealed class Presses : Teller, IPressHandler
    {
        public void OnPointerDown(PointerEvent e) => Tell("down");

        public void OnPointerUp(PointerEvent e) => Tell("up");
    }

    private sealed class Clicks : Teller, IClickHandler
    {
        public void OnPointerClick(PointerEvent e) => Tell("click");
    }

    private sealed class Drags : Teller, IDragHandler
    {
        public void OnBeginDrag(PointerEvent e) => Tell("begin");

        public void OnDrag(PointerEvent e)
        {
            if (!s_told[^1].EndsWith("drag"))
            {
                Tell("drag");
            }
        }

        public void OnEndDrag(PointerEvent e) => Tell($"end over {(e.Over == null ? "nothing" : e.Over.Name)}");
    }

    private sealed class Drops : Teller, IDropHandler
    {
        public void OnDrop(PointerEvent e) => Tell($"gets {e.Dragged!.Name}");
    }

    private sealed class Hovers : Teller, IHoverHandler
    {
        public void OnPointerEnter(PointerEvent e) => Tell("enter");

        public void OnPointerExit(PointerEvent e) => Tell("exit");
    }

    private sealed class Selects : Teller, ISelectHandler, ISubmitHandler, IPressHandler
    {
        public void OnPointerDown(PointerEvent e) => EventSystem.Select(SceneObject);

        public void OnPointerUp(PointerEvent e)
        {
        }

        public void OnSelect() => Tell("select");

        public void OnDeselect() => Tell("deselect");

        public void OnSubmit() => Tell("submit");
    }

    private sealed class Broken : Graphic
    {
        public override bool Hits(Vector2 point) => throw new InvalidOperationException("as always");

        protected internal override void Paint(CanvasPen pen)
        {
        }
    }

    private static Stage Open(string elements)
    {
        Stage stage = new(elements);
        s_told.Clear();
        return stage;
    }

    private static void Told(string expected)
    {
        Assert.Equal(expected, string.Join(", ", s_told));
        s_told.Clear();
    }

    [Theory]
    [InlineData("<Presses/><Clicks/><Drags/>", "", "a down, a up, a click")]
    [InlineData("<Clicks/>", "<Presses/>", "b down, b up, a click")]
    [InlineData("<Clicks/><Presses/>", "<Clicks/>", "a down, a up, b click")]
    [InlineData("<Presses enabled=\"false\"/><Clicks/>", "", "a click")]
    public void A_tap_goes_to_the_nearest_element_that_handles_it(string outer, string inner, string expected)
    {
        using Stage stage = Open($"""<Image name="a" rect="300x300">{outer}<Image name="b" rect="100x100">{inner}</Image></Image>""");
        stage.Tap("a/b");
        Told(expected);
    }

    [Fact]
    public void An_element_that_fails_when_it_is_asked_lets_the_touch_through()
    {
        using Stage stage = Open("""<Image name="a" rect="300x300"><Clicks/></Image><Broken name="b" rect="300x300"/>""");
        using LogLines log = new();
        stage.Tap("b");
        Told("a click");
        Assert.Contains("'b'", log.Take()[0]);
    }

    [Theory]
    [InlineData(0.15f, 0f, "bell click")]
    [InlineData(0.15f, 100f, "bell click, room click")]
    [InlineData(0.4f, 0f, "bell click, room click")]
    public void The_second_half_of_a_double_click_is_not_meant_for_what_the_first_has_opened(float seconds, float aside, string expected)
    {
        using Stage stage = Open("""<Object name="house" rect="300x300"><Raycaster/><Image name="room" rect="300x300"><Clicks/></Image></Object><Image name="bell" rect="300x300"><Clicks/></Image>""");
        Vector2 place = Hands.MiddleOf(stage["bell"]);
        Hands.Tap(place);
        stage.Finish();
        stage["bell"].SetActive(false);
        stage["house"].GetComponent<Raycaster>()!.OpenedAt = Time.Real;
        stage.Host.Run(seconds);
        Hands.Tap(place + new Vector2(aside, 0f));
        stage.Finish();
        Told(expected);
    }

    [Theory]
    [InlineData(5, "row down, row up, row click")]
    [InlineData(200, "row down, row up, list begin, list drag, list end over list")]
    public void A_drag_on_a_row_goes_to_the_list_and_is_no_click(float distance, string expected)
    {
        using Stage stage = Open("""<Image name="list" rect="600x600"><Drags/><Image name="row" rect="500x100"><Presses/><Clicks/></Image></Image>""");
        stage.Drag("list/row", 0f, distance);
        Told(expected);
    }

    [Theory]
    [InlineData("list/line", 0f, "floor click")]
    [InlineData("list/link", 0f, "link click")]
    [InlineData("list/line", 100f, "list begin, list drag, list end over line")]
    public void A_group_can_hand_on_the_clicks_that_nobody_takes(string on, float distance, string expected)
    {
        using Stage stage = Open("""
            <Image name="floor" rect="900x900"><Clicks/></Image>
            <Image name="list" rect="600x600"><CanvasGroup blocksClicks="false"/><Drags/><Image name="line" rect="600x300 at 0,150"/><Image name="link" rect="600x300 at 0,-150"><Clicks/></Image></Image>
            """);
        stage.Drag(on, distance, 0f);
        Told(expected);
    }

    [Fact]
    public void A_button_that_can_be_dragged_is_not_clicked_by_its_own_drag()
    {
        using Stage stage = Open("""<Image name="skill" rect="300x300"><Presses/><Clicks/><Drags/></Image>""");
        stage.Drag("skill", 60f, 0f);
        Told("skill down, skill begin, skill drag, skill up, skill end over skill");
    }

    [Fact]
    public void What_is_dropped_on_hears_of_it_before_the_drag_ends()
    {
        using Stage stage = Open("""
            <Image name="a" rect="100x100 at -200,0"><Drags/></Image>
            <Image name="b" rect="100x100 at 200,0"><Drops/><Image name="icon"/></Image>
            """);
        Hands.Drag(stage["a"], stage["b"]);
        stage.Finish();
        Told("a begin, a drag, b gets a, a end over icon");
        Hands.TouchDown(Hands.MiddleOf(stage["a"]));
        Hands.Move(Hands.MiddleOf(stage["b"]));
        Hands.TouchCancel(Hands.MiddleOf(stage["b"]));
        stage.Finish();
        Told("a begin, a drag, a end over nothing");
    }

    [Fact]
    public void The_pointer_enters_and_leaves_what_it_moves_over_parents_included()
    {
        using Stage stage = Open("""
            <Image name="a" rect="300x300 at -200,0"><Hovers/><Image name="b" rect="100x100"><Hovers/></Image></Image>
            <Image name="c" rect="100x100 at 200,0"><Hovers/></Image>
            """);
        foreach ((string path, string expected) in ((string, string)[])[("a/b", "b enter, a enter"), ("c", "b exit, a exit, c enter"), ("c", "")])
        {
            Hands.Move(Hands.MiddleOf(stage[path]));
            stage.Host.Step();
            Told(expected);
        }
        EngineObject.Destroy(stage["c"]);
        stage.Host.Step();
        Hands.Move(Vector2.Zero);
        stage.Host.Step();
        Told("");
    }

    [Fact]
    public void A_press_beside_the_selected_element_deselects_it()
    {
        using Stage stage = Open("""<Image name="a" rect="100x100 at -200,0"><Selects/></Image><Image name="b" rect="100x100"><Selects/></Image>""");
        stage.Tap("a");
        Told("a select");
        stage.Tap("b");
        Told("a deselect, b select");
        Assert.True(EventSystem.IsPointerOverUI);
        Hands.Tap(Vector2.One);
        stage.Finish();
        Told("b deselect");
        Assert.False(EventSystem.IsPointerOverUI);
        Assert.True(EventSystem.Selected == null);

        stage.Tap("a");
        stage["a"].Layer = Layers.HideUI;
        stage.Host.Step();
        Told("a select, a deselect");
    }

    [Fact]
    public void Return_is_for_the_selected_element_unless_no_touch_would_reach_it()
    {
        using Stage stage = Open("""<Image name="a" rect="300x100"><Selects/><Image rect="100x100"/></Image><Image name="cover" rect="50x50 at 0,400"/>""");
        stage.Tap("a");
        PressReturn("a select, a submit");
        Raycaster panel = SceneObject.FindComponent<Raycaster>()!;
        panel.IsDeaf = true;
        PressReturn("");
        panel.IsDeaf = false;
        stage["cover"].RectTransform.AnchoredPosition = Vector2.Zero;
        PressReturn("");

        void PressReturn(string expected)
        {
            Hands.Press(Key.Return);
            stage.Finish();
            Told(expected);
        }
    }
}
