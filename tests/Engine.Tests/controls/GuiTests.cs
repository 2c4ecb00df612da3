using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class GuiTests
{
    private sealed class Panel : Component
    {
        public int Clicks;
        public bool IsOpen;
        public float Speed = 20f;
        public string Word = "a";

        protected override void OnGui()
        {
            Clicks += Gui.Button(new Rect(10, 10, 200, 40), "Again") ? 1 : 0;
            IsOpen = Gui.Toggle(new Rect(10, 60, 200, 40), IsOpen, "More");
            if (IsOpen)
            {
                Word = Gui.TextField(new Rect(10, 110, 200, 40), Word);
                Gui.Label(new Rect(10, 160, 200, 40), "Speed");
                Speed = Gui.HorizontalSlider(new Rect(10, 210, 200, 40), Speed, 0f, 100f);
            }
        }
    }

    private sealed class Changing : Component
    {
        public float Speed = 5f;
        public bool IsDone;

        protected override void OnGui()
        {
            Speed = Gui.HorizontalSlider(new Rect(10, 10, 200, 40), Speed, 2f, 10f);
            if (IsDone)
            {
                Gui.Label(new Rect(10, 60, 200, 40), "Done");
            }
            else
            {
                Gui.Button(new Rect(10, 60, 200, 40), "Begin");
            }
        }
    }

    [Fact]
    public void A_control_in_the_place_of_another_leaves_nothing_of_it()
    {
        using HeadlessHost host = new();
        Changing panel = new SceneObject("panel").AddComponent<Changing>();
        host.Run(0.1f);
        panel.IsDone = true;
        host.Run(0.1f);
        Assert.Equal(["", "Done"], SceneObject.Find("Gui")!.GetComponentsInChildren<Text>().Select(static text => text.Content));
    }

    [Fact]
    public void A_new_slider_has_the_value_that_it_was_given()
    {
        using HeadlessHost host = new();
        Changing panel = new SceneObject("panel").AddComponent<Changing>();
        host.Run(0.1f);
        Assert.Equal(5f, panel.Speed);
    }

    [Fact]
    public void Controls_are_there_while_somebody_asks_for_them()
    {
        using HeadlessHost host = new();
        Panel panel = new SceneObject("panel").AddComponent<Panel>();
        host.Step();
        Tap(30f);
        Tap(80f);
        Assert.Equal((1, true), (panel.Clicks, panel.IsOpen));
        Tap(130f);
        Hands.Press(Key.End);
        Hands.Type("b");
        host.Run(0.2f);
        Tap(230f, x: 160f);
        Assert.Equal(("ab", 75f), (panel.Word, panel.Speed));
        panel.Speed = 10f;
        Tap(80f);
        Assert.Equal((false, 10f), (panel.IsOpen, panel.Speed));
        Assert.True(SceneObject.Find("Gui")!.Transform.ChildCount == 2);

        void Tap(float y, float x = 110f)
        {
            Hands.Tap(new Vector2(x, Screen.Size.Y - y));
            host.Run(0.1f);
        }
    }
}
