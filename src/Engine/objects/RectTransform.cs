using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// A rectangle of the user interface, held to its parent's rectangle by anchors (0..1 from its lower left corner).
/// Its place is the middle point of the rectangle named by <see cref="Pivot"/>; x goes right, y up.
/// </summary>
public sealed class RectTransform : Transform
{
    private Vector2 _anchorMin = new(0.5f);
    private Vector2 _anchorMax = new(0.5f);
    private Vector2 _pivot = new(0.5f);
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta = new(100f);
    private float _depth;

    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Set(ref _anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Set(ref _anchorMax, value);
    }

    public Vector2 Pivot
    {
        get => _pivot;
        set => Set(ref _pivot, value);
    }

    /// <summary>Where the pivot lies, measured from where the anchors put it.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set => Set(ref _anchoredPosition, value);
    }

    public Vector3 AnchoredPosition3D
    {
        get => new(_anchoredPosition, _depth);
        set
        {
            _depth = value.Z;
            Set(ref _anchoredPosition, new Vector2(value.X, value.Y), always: true);
        }
    }

    /// <summary>The size that is added to what the anchors span.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set => Set(ref _sizeDelta, value);
    }

    public Vector2 Size
    {
        get => ParentSize * (_anchorMax - _anchorMin) + _sizeDelta;
        set => SizeDelta = value - ParentSize * (_anchorMax - _anchorMin);
    }

    /// <summary>The rectangle in the element's own space, whose origin is the pivot.</summary>
    public Rect Rect
    {
        get
        {
            Vector2 size = Size;
            return new Rect(-_pivot.X * size.X, -_pivot.Y * size.Y, size.X, size.Y);
        }
    }

    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + _anchoredPosition, _depth);
        set => AnchoredPosition3D = new Vector3(new Vector2(value.X, value.Y) - AnchorPoint, value.Z);
    }

    /// <summary>Distances from the parent's left, bottom, right and top edge, for stretched elements.</summary>
    public void SetInsets(float left, float bottom, float right, float top)
    {
        _anchorMin = Vector2.Zero;
        _anchorMax = Vector2.One;
        _sizeDelta = new Vector2(-left - right, -bottom - top);
        Set(ref _anchoredPosition, new Vector2(left, bottom) + _sizeDelta * _pivot, always: true);
    }

    /// <summary>The corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        Rect rect = Rect;
        Matrix4x4 toWorld = LocalToWorld;
        corners[0] = Vector3.Transform(new Vector3(rect.X, rect.Y, 0f), toWorld);
        corners[1] = Vector3.Transform(new Vector3(rect.X, rect.YMax, 0f), toWorld);
        corners[2] = Vector3.Transform(new Vector3(rect.XMax, rect.YMax, 0f), toWorld);
        corners[3] = Vector3.Transform(new Vector3(rect.XMax, rect.Y, 0f), toWorld);
    }

    /// <summary>The canvas picture that contains the element, to be notified of every change.</summary>
    internal CanvasPaint? Viewer { get; set; }

    internal override void Changed() => Viewer?.Changed();

    internal void CopyRect(RectTransform original)
    {
        (_anchorMin, _anchorMax, _pivot) = (original._anchorMin, original._anchorMax, original._pivot);
        (_anchoredPosition, _sizeDelta, _depth) = (original._anchoredPosition, original._sizeDelta, original._depth);
    }

    // Panels are scaled to nothing along z; the bodies that stand on them keep their depth all the same.
    private protected override Vector3 SeenScale => LocalScale.Z == 0f ? LocalScale with { Z = LocalScale.X } : LocalScale;

    private Vector2 ParentSize => Parent is RectTransform parent ? parent.Size : Vector2.Zero;

    // In the parent's space, so measured from the parent's pivot.
    private Vector2 AnchorPoint => Parent is RectTransform parent
        ? parent.Size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot - parent._pivot)
        : Vector2.Zero;

    private void Set(ref Vector2 field, Vector2 value, bool always = false)
    {
        if (always || field != value)
        {
            field = value;
            Touch();
        }
    }
}
