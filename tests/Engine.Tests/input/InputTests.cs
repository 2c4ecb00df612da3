using System.Numerics;
using Xunit;

namespace Velmora.Engine.Tests;

public class InputTests
{
    private static readonly Vector2 s_a = new(100, 200), s_b = new(160, 200);

    [Fact]
    public void Whatever_happens_within_one_frame_is_seen_in_order_over_several()
    {
        using HeadlessHost host = new();
        Hands.TouchDown(s_a);
        Hands.Move(s_b);
        Hands.TouchUp(s_b);
        Hands.TouchDown(s_a);
        Hands.TouchUp(s_a);

        List<string> seen = [];
        while (Hands.AreBusy || Input.Touches.Count > 0)
        {
            host.Step();
            seen.Add(string.Join(' ', Input.Touches.Select(touch => $"{touch.Phase} {touch.Position.X} {touch.Delta.X}")));
        }
        Assert.Equal(["Began 100 0", "Ended 160 60", "Began 100 0", "Ended 100 0", ""], seen);
    }

    [Fact]
    public void A_key_struck_within_one_frame_is_down_for_one_and_then_released()
    {
        using HeadlessHost host = new();
        Hands.Press(Key.Q);
        host.Step();
        Assert.True(Input.IsDown(Key.Q) && Input.WasPressed(Key.Q) && !Input.WasReleased(Key.Q));
        host.Step();
        Assert.True(!Input.IsDown(Key.Q) && !Input.WasPressed(Key.Q) && Input.WasReleased(Key.Q));
        host.Step();
        Assert.False(Input.WasReleased(Key.Q));
    }

    [Fact]
    public void The_left_button_is_the_first_touch_and_other_fingers_are_not()
    {
        using HeadlessHost host = new();
        Hands.Move(s_a);
        Hands.TouchDown(s_b, touch: 1);
        host.Step();
        Assert.Equal(s_a, Input.PointerPosition);
        Assert.False(Input.IsDown(Key.MouseLeft));
        Hands.TouchDown(s_b);
        host.Step();
        Assert.Equal((s_b, true, 2), (Input.PointerPosition, Input.WasPressed(Key.MouseLeft), Input.Touches.Count));
    }

    [Theory]
    [InlineData(0f, new[] { Key.D }, 1f)]
    [InlineData(0f, new[] { Key.D, Key.Right }, 1f)]
    [InlineData(0f, new[] { Key.A, Key.Right }, 0f)]
    [InlineData(-0.5f, new Key[0], -0.5f)]
    [InlineData(0.5f, new[] { Key.D }, 1f)]
    public void The_stick_and_the_keys_push_the_same_axis(float stick, Key[] keys, float expected)
    {
        using HeadlessHost host = new();
        Input.Stick = new Vector2(stick, 0f);
        foreach (Key key in keys)
        {
            Hands.KeyDown(key);
        }
        host.Step();
        Assert.Equal((expected, 0f), (Input.Axis("Horizontal"), Input.Axis("Vertical")));
    }

    [Fact]
    public void A_drag_by_hand_moves_a_little_each_frame_and_rests_before_it_ends()
    {
        using HeadlessHost host = new();
        Hands.Drag(s_a, s_b, seconds: 0.1f);
        List<float> steps = [];
        while (Hands.AreBusy)
        {
            host.Step();
            steps.Add(Input.Touches[0].Delta.X);
        }
        Assert.Equal(6, steps.Count(static step => MathF.Abs(step - 10f) < 0.01f));
        Assert.Equal([0f, 0f, 0f], steps[^3..]);
    }
}
