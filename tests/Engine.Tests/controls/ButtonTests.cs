using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class ButtonTests
{
    [Fact]
    public void A_button_that_destroys_itself_in_its_click_ends_in_order()
    {
        using Stage stage = new("""<Button name="a" rect="300x96"><Image/></Button>""");
        using LogLines log = new();
        Button button = stage.Get<Button>("a");
        int after = 0;
        button.Clicked.Add(() => EngineObject.DestroyNow(button.SceneObject));
        button.Clicked.Add(() => after++);
        stage.Tap("a");
        Assert.True(button == null);
        Assert.Equal(1, after);
        Assert.True(EventSystem.Selected == null);
        Assert.Empty(log.Take());
    }

    [Fact]
    public void A_listener_can_leave_while_the_click_is_told_and_errors_stop_nobody()
    {
        using Stage stage = new("""<Button name="a" rect="300x96"><Image/></Button>""");
        using LogLines log = new();
        Signal clicked = stage.Get<Button>("a").Clicked;
        List<int> heard = [];
        void Second() => heard.Add(2);
        clicked.Add(() => clicked.Remove(Second));
        clicked.Add(Second);
        clicked.Add(() => throw new InvalidOperationException("as always"));
        clicked.Add(() => heard.Add(4));
        stage.Tap("a");
        Assert.Equal([4], heard);
        Assert.Single(log.Take());
    }

    [Fact]
    public void A_switched_off_button_keeps_the_touch_and_does_nothing()
    {
        using Stage stage = new("""<Button name="outer" rect="600x600"><Image/><Button name="a" rect="300x96" interactable="false"><Image/></Button></Button>""");
        int clicks = 0;
        stage.Get<Button>("outer").Clicked.Add(() => clicks++);
        stage.Get<Button>("outer/a").Clicked.Add(() => clicks++);
        stage.Tap("outer/a");
        Assert.Equal(0, clicks);
    }

    [Fact]
    public void A_link_in_a_row_takes_the_tap_and_the_rest_of_the_text_does_not()
    {
        using Stage stage = new("""<Button name="row" rect="800x96"><Image/><RichText name="text" content="Look at &lt;link=7,12&gt;this sword&lt;/link&gt;"/></Button>""");
        List<string> heard = [];
        stage.Get<Button>("row").Clicked.Add(() => heard.Add("row"));
        RichText text = stage.Get<RichText>("row/text");
        text.LinkClicked.Add(heard.Add);
        foreach (int place in (int[])[2, 10])
        {
            Hands.Tap(CanvasSpace.LocalToScreen(text.Transform, text.CaretAt(place).Center + Vector2.UnitX));
            stage.Finish();
        }
        Assert.Equal(["row", "7,12"], heard);
    }
}
