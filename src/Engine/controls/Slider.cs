using System.Numerics;

namespace Velmora.Engine;

/// <summary>A number that the player chooses by dragging a handle from left to right.</summary>
public class Slider() : HandleControl(0f)
{
    private float _min;
    private float _max = 1f;
    private float _grip;

    /// <summary>Stretched from the bar's left end to the handle.</summary>
    public RectTransform? Fill { get; set; }

    /// <summary>Whether only whole numbers can be chosen.</summary>
    public bool WholeNumbers { get; set; }

    public float Min
    {
        get => _min;
        set
        {
            _min = value;
            Set(Value);
        }
    }

    public float Max
    {
        get => _max;
        set
        {
            _max = value;
            Set(Value);
        }
    }

    /// <summary>How far along the bar the value lies, 0 to 1.</summary>
    public float NormalizedValue
    {
        get => _max > _min ? (Value - _min) / (_max - _min) : 0f;
        set => Value = Maths.Lerp(_min, _max, value);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsPressed)
        {
            return;
        }
        // Grabbing the handle off its centre must not make it jump.
        _grip = 0f;
        if (Handle != null && CanvasSpace.ScreenToLocal(Handle, e.Position, out Vector2 onHandle) && Handle.Rect.Contains(onHandle))
        {
            _grip = onHandle.X - Handle.Rect.Center.X;
        }
        else
        {
            Follow(e);
        }
    }

    protected override float Fit(float value) => Math.Clamp(WholeNumbers ? MathF.Round(value) : value, _min, MathF.Max(_min, _max));

    protected override void Follow(PointerEvent e)
    {
        RectTransform way = Handle != null && Handle.Parent is RectTransform around ? around : (RectTransform)Transform;
        if (CanvasSpace.ScreenToLocal(way, e.Position, out Vector2 point) && way.Size.X > 0f)
        {
            NormalizedValue = (point.X - _grip - way.Rect.X) / way.Size.X;
        }
    }

    protected override void Show()
    {
        float share = NormalizedValue;
        if (Fill != null)
        {
            Fill.Span(0, 0f, share);
        }
        if (Handle != null)
        {
            Handle.Stand(0, share);
        }
    }
}
