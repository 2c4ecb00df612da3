using System.Numerics;

namespace Velmora.Engine;

/// <summary>Shows which part of something long is in view, and moves it.</summary>
public class ScrollBar : Control, IDragHandler
{
    private const float SmallestHandle = 0.08f;

    private float _value = 1f;
    private float _size = 1f;
    private float _grip;

    /// <summary>As long as the part in view. What lies around it is the way it goes.</summary>
    public RectTransform? Handle { get; set; }

    /// <summary>Whether the bar stands upright instead of lying.</summary>
    public bool IsVertical { get; set; } = true;

    /// <summary>Told the new value, whoever changed it.</summary>
    public Signal<float> Changed { get; } = new();

    /// <summary>0 at the left or lower end, 1 at the right or upper one.</summary>
    public float Value
    {
        get => _value;
        set => Set(value);
    }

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

    protected override bool GivesWay => false;

    private int Axis => IsVertical ? 1 : 0;

    private float Length => MathF.Max(_size, SmallestHandle);

    /// <summary>Changes the value, with or without telling <see cref="Changed"/>.</summary>
    public void Set(float value, bool tells = true)
    {
        value = Maths.Clamp01(value);
        bool isNew = value != _value;
        _value = value;
        Show();
        if (isNew && tells)
        {
            Changed.Raise(value);
        }
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (IsPressed && Handle != null && CanvasSpace.ScreenToLocal(Handle, e.Position, out Vector2 onHandle))
        {
            // Beside the handle, its middle comes to the finger.
            _grip = Handle.Rect.Contains(onHandle) ? (onHandle - Handle.Rect.Center)[Axis] : 0f;
            Follow(e);
        }
    }

    void IDragHandler.OnDragPossible(PointerEvent e) => e.HasDragThreshold = false;

    public virtual void OnDrag(PointerEvent e)
    {
        if (IsPressed)
        {
            Follow(e);
        }
    }

    protected override void OnEnable() => Show();

    private void Follow(PointerEvent e)
    {
        if (Handle != null && Handle.Parent is RectTransform way && Length < 1f && CanvasSpace.ScreenToLocal(way, e.Position, out Vector2 point))
        {
            float share = ((point - way.Rect.Min)[Axis] - _grip) / way.Size[Axis];
            Value = (share - Length / 2f) / (1f - Length);
        }
    }

    private void Show()
    {
        if (Handle != null)
        {
            float start = _value * (1f - Length);
            Handle.Span(Axis, start, start + Length);
        }
    }
}
