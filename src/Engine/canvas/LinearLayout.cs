namespace Velmora.Engine;

/// <summary>Places its elements one after the other.</summary>
public abstract class LinearLayout : LayoutGroup
{
    private readonly int _mainAxis;
    private float _spacing;
    private bool _expandsWidth;
    private bool _expandsHeight;

    private protected LinearLayout(int mainAxis) => _mainAxis = mainAxis;

    /// <summary>Room between neighbours.</summary>
    public float Spacing
    {
        get => _spacing;
        set => Set(ref _spacing, value);
    }

    /// <summary>Whether the elements take up all of the width.</summary>
    public bool ExpandsWidth
    {
        get => _expandsWidth;
        set => Set(ref _expandsWidth, value);
    }

    /// <summary>Whether the elements take up all of the height.</summary>
    public bool ExpandsHeight
    {
        get => _expandsHeight;
        set => Set(ref _expandsHeight, value);
    }

    private protected override bool Expands(int axis) => axis == 0 ? _expandsWidth : _expandsHeight;

    private protected override LayoutLength Measure(ReadOnlySpan<Cell> cells, int axis)
    {
        LayoutLength total = default;
        foreach (ref readonly Cell cell in cells)
        {
            LayoutLength next = cell.Length;
            total = axis == _mainAxis
                ? new LayoutLength(total.Min + next.Min, total.Preferred + next.Preferred, total.Flexible + next.Flexible)
                : new LayoutLength(MathF.Max(total.Min, next.Min), MathF.Max(total.Preferred, next.Preferred), MathF.Max(total.Flexible, next.Flexible));
        }
        float gaps = axis == _mainAxis ? _spacing * Math.Max(cells.Length - 1, 0) : 0f;
        return total with { Min = total.Min + gaps, Preferred = total.Preferred + gaps };
    }

    private protected override void Place(ReadOnlySpan<Cell> cells, int axis)
    {
        if (axis == _mainAxis)
        {
            PlaceInLine(cells, axis);
        }
        else
        {
            PlaceAcross(cells, axis);
        }
    }

    private void PlaceInLine(ReadOnlySpan<Cell> cells, int axis)
    {
        LayoutLength total = Measure(cells, axis);
        float room = InnerLength(axis);
        float spare = MathF.Max(room - total.Preferred, 0f);
        float shares = Expands(axis) ? MathF.Max(total.Flexible, cells.Length) : total.Flexible;
        // With too little room, all shrink toward their minimum by the same share.
        float wanted = total.Preferred - total.Min;
        float granted = wanted > 0f ? Maths.Clamp01((room - total.Min) / wanted) : 1f;
        float at = shares > 0f ? 0f : (room - total.Preferred) * ShareBefore(axis);
        at = MathF.Max(at, 0f);
        foreach (ref readonly Cell cell in cells)
        {
            (float min, float preferred, float flexible) = cell.Length;
            float share = Expands(axis) ? MathF.Max(flexible, 1f) : flexible;
            float length = min + (preferred - min) * granted + (shares > 0f ? spare * share / shares : 0f);
            Put(cell.Element, axis, at, length);
            at += length + _spacing;
        }
    }

    private void PlaceAcross(ReadOnlySpan<Cell> cells, int axis)
    {
        float room = InnerLength(axis);
        foreach (ref readonly Cell cell in cells)
        {
            (float min, float preferred, float flexible) = cell.Length;
            float length = Expands(axis) || flexible > 0f ? room : Math.Clamp(preferred, min, MathF.Max(min, room));
            Put(cell.Element, axis, (room - length) * ShareBefore(axis), length);
        }
    }
}

/// <summary>Places its elements side by side, from left to right.</summary>
public class HorizontalLayout() : LinearLayout(0);

/// <summary>Places its elements below each other, from top to bottom.</summary>
public class VerticalLayout() : LinearLayout(1);
