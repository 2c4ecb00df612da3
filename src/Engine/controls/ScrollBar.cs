using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Shows which part of something long is in view, and moves it. The handle is as long as that part, and the value is 0 at the
/// left or lower end, 1 at the right or upper one.
/// </summary>
public class ScrollBar() : HandleControl(1f)
{
    private const float SmallestHandle = 0.08f;

    private float _size = 1f;
    private float _grip;

    /// <summary>Whether the bar stands upright instead of lying.</summary>
    public bool IsVertical { get; set; } = true;

    /// <summary>How much of the whole is in view, 0 to 1.</summary>
    public float Size
    {
        get => _size;
        set
        {
            _size = Maths.Clamp01(value);
            Show();
        }
    }

    private int Axis => IsVertical ? 1 : 0;

    private float Length => MathF.Max(_size, SmallestHandle);

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (IsPressed && Handle != null && CanvasSpace.ScreenToLocal(Handle, e.Position, out Vector2 onHandle))
        {
            // A press on the track centres the handle on the finger.
            _grip = Handle.Rect.Contains(onHandle) ? (onHandle - Handle.Rect.Center)[Axis] : 0f;
            Follow(e);
        }
    }

    protected override float Fit(float value) => Maths.Clamp01(value);

    protected override void Follow(PointerEvent e)
    {
        if (Handle != null && Handle.Parent is RectTransform way && Length < 1f && CanvasSpace.ScreenToLocal(way, e.Position, out Vector2 point))
        {
            float share = ((point - way.Rect.Min)[Axis] - _grip) / way.Size[Axis];
            Value = (share - Length / 2f) / (1f - Length);
        }
    }

    protected override void Show()
    {
        if (Handle != null)
        {
            float start = Value * (1f - Length);
            Handle.Span(Axis, start, start + Length);
        }
    }
}
