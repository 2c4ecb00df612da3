using System.Numerics;

namespace Velmora.Engine;

public enum GridConstraint
{
    /// <summary>As many columns as fit.</summary>
    None,
    FixedColumns,

    /// <summary>A fixed number of rows; the elements fill one column after the other.</summary>
    FixedRows,
}

/// <summary>Places its elements in cells of equal size.</summary>
public class GridLayout : LayoutGroup
{
    private Vector2 _cellSize = new(100f);
    private Vector2 _spacing;
    private GridConstraint _constraint;
    private int _constraintCount = 1;

    public Vector2 CellSize
    {
        get => _cellSize;
        set => Set(ref _cellSize, value);
    }

    public Vector2 Spacing
    {
        get => _spacing;
        set => Set(ref _spacing, value);
    }

    public GridConstraint Constraint
    {
        get => _constraint;
        set => Set(ref _constraint, value);
    }

    /// <summary>How many columns or rows there are, when their number is fixed.</summary>
    public int ConstraintCount
    {
        get => _constraintCount;
        set => Set(ref _constraintCount, Math.Max(value, 1));
    }

    private protected override LayoutLength Measure(ReadOnlySpan<Cell> cells, int axis)
    {
        (int columns, int rows) = Shape(cells.Length);
        // Without a fixed number of columns, one is enough: the available width decides how many there are.
        float min = LengthOf(_constraint == GridConstraint.None && axis == 0 ? Math.Min(columns, 1) : axis == 0 ? columns : rows, axis);
        return new LayoutLength(min, LengthOf(axis == 0 ? columns : rows, axis));
    }

    private protected override void Place(ReadOnlySpan<Cell> cells, int axis)
    {
        (int columns, int rows) = Shape(cells.Length);
        float before = MathF.Max(InnerLength(axis) - LengthOf(axis == 0 ? columns : rows, axis), 0f) * ShareBefore(axis);
        for (int i = 0; i < cells.Length; i++)
        {
            bool isDown = _constraint == GridConstraint.FixedRows;
            int place = (axis == 0) == isDown ? i / (isDown ? rows : columns) : i % (isDown ? rows : columns);
            Put(cells[i].Element, axis, before + place * (_cellSize[axis] + _spacing[axis]), _cellSize[axis]);
        }
    }

    private float LengthOf(int count, int axis) => count == 0 ? 0f : count * (_cellSize[axis] + _spacing[axis]) - _spacing[axis];

    private (int Columns, int Rows) Shape(int count)
    {
        if (count == 0)
        {
            return (0, 0);
        }
        if (_constraint == GridConstraint.FixedRows)
        {
            return (Over(count, _constraintCount), Math.Min(_constraintCount, count));
        }
        int columns = _constraint == GridConstraint.FixedColumns
            ? _constraintCount
            : Math.Max((int)((InnerLength(0) + _spacing.X + 0.01f) / (_cellSize.X + _spacing.X)), 1);
        return (Math.Min(columns, count), Over(count, columns));
    }

    private static int Over(int count, int by) => (count + by - 1) / by;
}
