using System.Numerics;

namespace GameLogic.UI.Kit;

// How the rows follow the view. Places are measured along the list, so they grow from the first item to the last,
// whichever way the list lies.
public abstract partial class LoopScrollRect
{
    /// <summary>Rows of size 0 would be added without end.</summary>
    private const int MOST_LINES_AT_ONCE = 100;

    private readonly int m_axis;
    private readonly int directionSign;

    /// <summary>How far rows may lie outside the view before they go. It grows with the rows.</summary>
    private float threshold = 100f;

    /// <param name="axis">0 for a list that lies, 1 for one that hangs.</param>
    protected LoopScrollRect(int axis)
    {
        (m_axis, directionSign) = (axis, axis == 0 ? 1 : -1);
        (Horizontal, Vertical) = (axis == 0, axis == 1);
    }

    /// <summary>From one place of the list to another.</summary>
    private readonly record struct Stretch(float Start, float End)
    {
        public float Length => End - Start;
    }

    /// <summary>Whether the list begins at its last item; its content then holds to that end.</summary>
    public bool reverseDirection { get; set; }

    /// <summary>0 shows the first item, 1 the last.</summary>
    public override Vector2 NormalizedPosition
    {
        get => FromStart(base.NormalizedPosition);
        set => base.NormalizedPosition = FromStart(value);
    }

    /// <summary>Whether a hanging list shows its last item.</summary>
    public bool IsEnd => m_axis == 1 && Seen.End >= Along(MeasureContent()).End - 0.05f;

    private Stretch Rows => Along(base.MeasureContent());

    private Stretch Seen => Along(View);

    /// <summary>Shows the data anew: from the first item on, or on the rows that are there.</summary>
    public void RefreshCells(bool resetPos)
    {
        if (resetPos)
        {
            RefreshCellsStart(0);
        }
        else
        {
            RefreshCells();
        }
    }

    /// <summary>Shows the items from this one on; a list that begins at its last item counts from there.</summary>
    public void RefreshCellsStart(int offset)
    {
        if (Content != null)
        {
            StopMovement();
            Rebind(reverseDirection ? totalCount - offset : offset);
            Content.AnchoredPosition = Content.AnchoredPosition.WithElement(m_axis, 0f);
            Follow();
        }
    }

    /// <summary>Shows the data anew on the rows that are there.</summary>
    public void RefreshCells()
    {
        if (Content != null && IsActiveAndEnabled)
        {
            Rebind(itemTypeStart);
            Follow();
        }
    }

    /// <summary>Takes away all items and rows.</summary>
    public void ClearCells()
    {
        ReleaseData();
        totalCount = 0;
        if (Content != null)
        {
            Rebind(0);
        }
    }

    /// <summary>Shows the last item, or one so many before it, at the end of the view. A list that is shorter than its view stays at its start.</summary>
    public void MoveToEnd(int offset = 0)
    {
        RefillCellsFromEnd(offset);
        Advance(elasticity: 0f);
    }

    /// <inheritdoc cref="MoveToEnd"/>
    public void RefillCellsFromEnd(int offset = 0)
    {
        if (Content == null)
        {
            return;
        }
        StopMovement();
        if (offset == 0 && totalCount >= RowCount && !reverseDirection && contentConstraintCount == 1)
        {
            // Rows that stay where they are cost less than those that go and come back.
            Rebind(totalCount - RowCount);
        }
        else
        {
            ReturnRows(0);
            Arrange();
            itemTypeStart = itemTypeEnd = Math.Max(reverseDirection ? offset : totalCount - offset, 0);
        }
        if (!IsEndless && itemTypeStart % contentConstraintCount != 0)
        {
            LogUtils.Warning("Grid will become strange since we can't fill items in the last line");
        }
        float added = 1f;
        for (int lines = 0; lines < MOST_LINES_AT_ONCE && Rows.Length < Seen.Length && added > 0f; lines++)
        {
            added = reverseDirection ? NewItemAtEnd() : NewItemAtStart();
        }
        Move(Rows.Length > Seen.Length ? Seen.End - Rows.End : Seen.Start - Rows.Start);
    }

    /// <summary>Scrolls to the first item that fits, where the list is longer than its view. Returns its row; null when no item fits.</summary>
    public SceneObject? Reveal(Predicate<object?> fits)
    {
        int item = 0;
        while (item < length && !fits(objectsToFill![item]))
        {
            item++;
        }
        // So the first line comes to the start of the view and the last one to its end.
        int line = item / contentConstraintCount, last = (length - 1) / contentConstraintCount;
        if (item < length && Along(MeasureContent()).Length > Seen.Length)
        {
            NormalizedPosition = Vector2.Zero.WithElement(m_axis, (float)line / Math.Max(last, 1));
        }
        SharpScrollCell? cell = CellOf(item);
        return cell == null ? null : cell.SceneObject;
    }

    protected override void Awake()
    {
        GridLayout? grid = Content == null ? null : Content.GetComponent<GridLayout>();
        if (grid != null && grid.Constraint == GridConstraint.None)
        {
            LogUtils.Warning("[LoopScrollRect] Flexible not supported yet");
        }
        else if (grid != null && grid.Constraint != (m_axis == 1 ? GridConstraint.FixedColumns : GridConstraint.FixedRows))
        {
            LogUtils.Error("[LoopScrollRect] the grid runs across the list => ", Name);
        }
    }

    /// <summary>Where the whole list would lie if all items had rows like those that are there.</summary>
    protected override Rect MeasureContent()
    {
        Rect rows = base.MeasureContent();
        if (itemTypeEnd <= itemTypeStart)
        {
            return rows;
        }
        float each = EachItem();
        // A list without an end goes on for some views more, wherever one is.
        float before = IsEndless ? Seen.Length * 10f : each * itemTypeStart;
        float after = IsEndless ? before : each * (LineEnd(totalCount) - LineEnd(itemTypeEnd));
        return m_axis == 0
            ? rows with { X = rows.X - before, Width = rows.Width + before + after }
            : rows with { Y = rows.Y - after, Height = rows.Height + before + after };
    }

    protected override void MoveTo(Vector2 position)
    {
        base.MoveTo(position);
        Follow();
    }

    /// <summary>Changes one line at most at each end of the rows; true when one was added.</summary>
    protected virtual bool UpdateItems()
    {
        (Stretch rows, Stretch seen) = (Rows, Seen);
        float added = 0f;
        if (seen.End > rows.End - 1f)
        {
            added = NewItemAtEnd();
        }
        else if (seen.End < rows.End - threshold)
        {
            DeleteItemAtEnd();
        }
        if (seen.Start < rows.Start + 1f)
        {
            added = MathF.Max(added, NewItemAtStart());
        }
        else if (seen.Start > rows.Start + threshold)
        {
            DeleteItemAtStart();
        }
        if (threshold < added)
        {
            threshold = added * 1.1f;
        }
        return added > 0f;
    }

    /// <summary>Brings the rows to where the view has come.</summary>
    private void Follow()
    {
        if (Content == null || totalCount == 0)
        {
            return;
        }
        (Stretch rows, Stretch seen) = (Rows, Seen);
        if (RowCount > 0 && !IsEndless && MathF.Max(seen.Start - rows.End, rows.Start - seen.End) > seen.Length)
        {
            Jump();
        }
        for (int lines = 0; lines < MOST_LINES_AT_ONCE && UpdateItems(); lines++)
        {
        }
    }

    /// <summary>After a leap over many items, lets the rows show those in view.</summary>
    private void Jump()
    {
        float each = EachItem(), way = Seen.Start - Rows.Start + each * itemTypeStart;
        int first = LineStart(Math.Clamp((int)(way / each), 0, totalCount - 1));
        Rebind(first);
        Move(Seen.Start - Rows.Start + each * first - way);
    }

    /// <summary>The part of the list's length that falls to each item of a whole line.</summary>
    private float EachItem()
    {
        LayoutGroup? layout = Content!.GetComponent<LayoutGroup>();
        float spacing = layout is LinearLayout line ? line.Spacing : layout is GridLayout grid ? grid.Spacing[m_axis] : 0f;
        return (Rows.Length + spacing) / (LineEnd(itemTypeEnd) - itemTypeStart);
    }

    private Stretch Along(Rect rect) => m_axis == 0 ? new Stretch(rect.X, rect.XMax) : new Stretch(-rect.YMax, -rect.Y);

    private Vector2 FromStart(Vector2 position) => m_axis == 0 ? position : position with { Y = 1f - position.Y };
}
