/*
 * Plays touches on a joystick of 300 by 300 and checks the events it raises and the input axes it
 * drives. Distances are given in layout units and multiplied by the canvas scale, because Hands
 * works on the screen. The order of touch, wait and move matters, since the stick judges a touch
 * by its length as well as its way.
 */
using System.Numerics;
using GameLogic.UI;
using Xunit;

namespace Velmora.GameLogic.Tests.UI;

public class JoystickTests
{
    private const string Stick = """<TouchJoystick name="Joystick" rect="300x300" thumb="Thumb"><HitArea/><Image name="Thumb" rect="120x120"><TouchThumb/></Image></TouchJoystick>""";

    /// <summary>A touch that moves right after 0.1 s if it moves at all, and rests before it ends.</summary>
    [Theory]
    [InlineData(0f, 0.1f, "click")]
    [InlineData(0f, 0.3f, "")]
    [InlineData(400f, 0f, "teleport <1, 0>, click")]
    [InlineData(60f, 0f, "click")]
    [InlineData(400f, 0.3f, "")]
    public void The_stick_tells_clicks_and_flicks_from_moves(float way, float rest, string told)
    {
        using Stage stage = new(Stick);
        TouchJoystick stick = (TouchJoystick)Joystick.Find("Joystick")!;
        List<string> heard = [];
        stick.touchState.onTouchClick.Add(() => heard.Add("click"));
        stick.touchState.onTeleportEvent.Add(direction => heard.Add("teleport " + direction));
        // A way of 60 is still a click, while 400 also counts as a flick, provided that the finger
        // does not rest for 0.3 s before it lifts. The direction is told with length 1.
        Vector2 from = Hands.MiddleOf(stage["Joystick"]), to = from + new Vector2(way * stage.Get<HitArea>("Joystick").Canvas!.ScaleFactor, 0f);
        Hands.Drag(from, to, 0.05f, rest);
        stage.Finish();
        Assert.Equal(told, string.Join(", ", heard));
        Assert.Equal(0f, Input.Axis("Horizontal"));
    }

    [Fact]
    public void The_stick_pushes_the_axes_and_notices_a_rest()
    {
        using Stage stage = new(Stick);
        TouchJoystick stick = stage.Get<TouchJoystick>("Joystick");
        Vector2 at = Hands.MiddleOf(stage["Joystick"]), up = new(0f, 75f * stage.Get<HitArea>("Joystick").Canvas!.ScaleFactor);
        Hands.TouchDown(at);
        stage.Host.Run(0.4f);
        Assert.False(stick.isTouchDown);
        stage.Host.Run(0.2f);
        Assert.True(stick.isTouchDown);
        Hands.Move(at + up);
        stage.Host.Run(0.1f);
        // 75 is half of the 150 from the middle to the edge, hence 0.5. Moving also ends the state
        // that 0.6 s of holding had brought about.
        Assert.Equal((0f, 0.5f, false), (Input.Axis("Horizontal"), MathF.Round(Input.Axis("Vertical"), 3), stick.isTouchDown));
        Hands.Move(at + up * 10f);
        stage.Host.Run(0.1f);
        // 750 is far beyond the edge, and the axis stops at 1.
        Assert.Equal(1f, Input.Axis("Vertical"), 1e-3f);
        // The finger is still down, so the stick itself has to let go of the axis when it is
        // switched off.
        stick.SceneObject.SetActive(false);
        Assert.Equal(0f, Input.Axis("Vertical"));
    }
}
