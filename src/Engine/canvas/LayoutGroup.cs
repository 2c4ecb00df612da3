using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>
/// Places the elements directly below it. It does so again only when one of them changes its size or its wishes,
/// so they may be moved by others in between.
/// </summary>
public abstract class LayoutGroup : Component, ILayoutMeasured, ILayoutController
{
    private Margin _padding;
    private Align _alignment = Align.TopLeft;
    private int _settings;
    private readonly int[] _arranged = new int[2];

    /// <summary>Room kept free around the elements.</summary>
    public Margin Padding
    {
        get => _padding;
        set => Set(ref _padding, value);
    }

    /// <summary>Where the elements stand when there is more room than they need.</summary>
    public Align Alignment
    {
        get => _alignment;
        set => Set(ref _alignment, value);
    }

    public RectTransform RectTransform => (RectTransform)Transform;

    public LayoutLength Measure(int axis)
    {
        using Scratch<Cell> cells = Collect(axis);
        LayoutLength inner = Measure(CollectionsMarshal.AsSpan(cells.Items), axis);
        float padding = PaddingAlong(axis);
        return new LayoutLength(inner.Min + padding, inner.Preferred + padding, inner.Flexible);
    }

    public void Arrange(int axis)
    {
        using Scratch<Cell> cells = Collect(axis);
        HashCode state = new();
        state.Add(_settings);
        state.Add(RectTransform.Size);
        foreach (ref readonly Cell cell in CollectionsMarshal.AsSpan(cells.Items))
        {
            state.Add(RuntimeHelpers.GetHashCode(cell.Element));
            state.Add(cell.Length);
        }
        if (_arranged[axis] == state.ToHashCode())
        {
            return;
        }
        _arranged[axis] = state.ToHashCode();
        Place(CollectionsMarshal.AsSpan(cells.Items), axis);
        // Placing along one axis means placing along the other, too.
        if (axis == 0)
        {
            _arranged[1] = 0;
        }
        else
        {
            using Scratch<Cell> widths = Collect(0);
            Place(CollectionsMarshal.AsSpan(widths.Items), 0);
        }
    }

    /// <summary>How long the elements want to be together, without the padding.</summary>
    private protected abstract LayoutLength Measure(ReadOnlySpan<Cell> cells, int axis);

    private protected abstract void Place(ReadOnlySpan<Cell> cells, int axis);

    /// <summary>Whether elements that nobody measures take a share of the room instead of keeping their size.</summary>
    private protected virtual bool Expands(int axis) => false;

    private protected float InnerLength(int axis) => MathF.Max(RectTransform.Size[axis] - PaddingAlong(axis), 0f);

    /// <summary>Puts an element at a distance from the padding's left or top edge.</summary>
    private protected void Put(RectTransform element, int axis, float offset, float length)
    {
        offset += axis == 0 ? _padding.Left : _padding.Top;
        float anchor = axis == 0 ? 0f : 1f;
        element.AnchorMin = element.AnchorMin.WithElement(axis, anchor);
        element.AnchorMax = element.AnchorMax.WithElement(axis, anchor);
        element.SizeDelta = element.SizeDelta.WithElement(axis, length);
        float pivot = element.Pivot[axis];
        element.AnchoredPosition = element.AnchoredPosition.WithElement(axis, axis == 0 ? offset + length * pivot : -offset - length * (1f - pivot));
    }

    /// <summary>How much of the free room lies before the elements, seen from the left or the top.</summary>
    private protected float ShareBefore(int axis) => axis == 0 ? _alignment.Share().X : 1f - _alignment.Share().Y;

    private protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            _settings++;
            Transform.Changed();
        }
    }

    private float PaddingAlong(int axis) => axis == 0 ? _padding.Left + _padding.Right : _padding.Bottom + _padding.Top;

    private Scratch<Cell> Collect(int axis)
    {
        Scratch<Cell> cells = Scratch<Cell>.Take();
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.GetChild(i) is RectTransform child && child.SceneObject.ActiveSelf && !IsLeftOut(child))
            {
                cells.Items.Add(new Cell(child, Layout.Measure(child, axis, Expands(axis))));
            }
        }
        return cells;
    }

    private static bool IsLeftOut(RectTransform child)
    {
        LayoutElement? wish = child.SceneObject.GetComponent<LayoutElement>();
        return wish != null && wish.IgnoresLayout && wish.Enabled;
    }

    /// <summary>An element and how long it wants to be along the axis in question.</summary>
    private protected record struct Cell(RectTransform Element, LayoutLength Length);
}
