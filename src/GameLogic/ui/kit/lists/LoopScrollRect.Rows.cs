using System.Numerics;

namespace GameLogic.UI.Kit;

// The rows of the list: a window that moves over its items.
public abstract partial class LoopScrollRect
{
    /// <summary>The pool of rows; by default the one on the same element.</summary>
    public ScrollRectPool? PrefabPool { get; set; }

    /// <summary>The first item that has a row.</summary>
    [NotCopied]
    public int itemTypeStart { get; private set; }

    /// <summary>One past the last item that has a row.</summary>
    [NotCopied]
    public int itemTypeEnd { get; private set; }

    /// <summary>For loading items page by page: raised with the end of the rows whenever that is a multiple of <see cref="mFreshItemAmouts"/>.</summary>
    public Action<int>? mNewEndItem { get; set; }

    /// <inheritdoc cref="mNewEndItem"/>
    public Action<int>? mNewStartItem { get; set; }

    public int mFreshItemAmouts { get; set; } = 5;

    /// <summary>The first row whose cell is selected, or null.</summary>
    public virtual Transform? SelectedTransform
    {
        get
        {
            for (int i = 0; i < RowCount; i++)
            {
                SharpScrollCell? cell = RowAt(i).GetComponent<SharpScrollCell>();
                if (cell != null && cell.selected)
                {
                    return cell.Transform;
                }
            }
            return null;
        }
    }

    private ScrollRectPool Pool
    {
        get
        {
            if (PrefabPool == null)
            {
                PrefabPool = GetComponent<ScrollRectPool>();
            }
            return PrefabPool != null ? PrefabPool : throw new InvalidOperationException($"The list {Name} has no ScrollRectPool.");
        }
    }

    private int RowCount => Content == null ? 0 : Content.ChildCount;

    private bool IsEndless => totalCount < 0;

    private bool HasItemsAfter => IsEndless || itemTypeEnd < totalCount;

    /// <summary>How many rows stand side by side.</summary>
    private int contentConstraintCount
    {
        get
        {
            GridLayout? grid = Content!.GetComponent<GridLayout>();
            return grid == null || grid.Constraint == GridConstraint.None ? 1 : grid.ConstraintCount;
        }
    }

    public void SetPageItemNum(int count) => mFreshItemAmouts = count;

    public void SetNewEndDelegate(Action<int>? call) => mNewEndItem = call;

    public void SetNewStartDelegate(Action<int>? call) => mNewStartItem = call;

    public void SetBeginItemIndex(int index) => itemTypeStart = index;

    public void SetEndItemIndex(int index) => itemTypeEnd = index;

    /// <summary>Adds a line, or fills one that is not complete; returns how much longer the rows are now.</summary>
    private float NewItemAtEnd()
    {
        float length = Rows.Length;
        if (!HasItemsAfter)
        {
            return 0f;
        }
        (Transform? kept, float place) = Hold(0);
        for (int missing = contentConstraintCount - RowCount % contentConstraintCount; missing > 0 && HasItemsAfter; missing--)
        {
            AddRow(itemTypeEnd++);
        }
        Settle(kept, place);
        float added = Rows.Length - length;
        TellPage(mNewEndItem, itemTypeEnd);
        return added;
    }

    /// <inheritdoc cref="NewItemAtEnd"/>
    private float NewItemAtStart()
    {
        float length = Rows.Length;
        if (!IsEndless && itemTypeStart == 0)
        {
            return 0f;
        }
        (Transform? kept, float place) = Hold(0);
        for (int first = LineStart(itemTypeStart - 1); itemTypeStart > first;)
        {
            AddRow(--itemTypeStart).Transform.SetAsFirstSibling();
        }
        Settle(kept, place);
        float added = Rows.Length - length;
        TellPage(mNewStartItem, itemTypeStart);
        return added;
    }

    /// <summary>Takes away the first line, but none while the last item has a row.</summary>
    private void DeleteItemAtStart()
    {
        if (RowCount <= contentConstraintCount || (!IsEndless && itemTypeEnd >= totalCount - 1))
        {
            return;
        }
        (Transform? kept, float place) = Hold(RowCount - 1);
        for (int i = 0; i < contentConstraintCount; i++)
        {
            ReturnRow(0);
            itemTypeStart++;
        }
        Settle(kept, place);
    }

    /// <summary>Takes away the last line, but none while the first item has a row.</summary>
    private void DeleteItemAtEnd()
    {
        if (RowCount <= contentConstraintCount || (!IsEndless && itemTypeStart < contentConstraintCount))
        {
            return;
        }
        (Transform? kept, float place) = Hold(0);
        do
        {
            ReturnRow(RowCount - 1);
            itemTypeEnd--;
        }
        while (itemTypeEnd % contentConstraintCount != 0);
        Settle(kept, place);
    }

    /// <summary>The first item of the line in which this one stands. Items before the first line could never be reached if lines began elsewhere.</summary>
    private int LineStart(int item) => item - (item % contentConstraintCount + contentConstraintCount) % contentConstraintCount;

    /// <summary>So many items, and those that the last line has room for.</summary>
    private int LineEnd(int item) => LineStart(item + contentConstraintCount - 1);

    /// <summary>Lets the rows show the items from this one's line on; rows for which there is none go.</summary>
    private void Rebind(int first)
    {
        itemTypeStart = itemTypeEnd = LineStart(IsEndless ? first : Math.Clamp(first, 0, totalCount));
        int row = 0;
        for (; row < RowCount && HasItemsAfter; row++)
        {
            Bind(RowAt(row), itemTypeEnd++);
        }
        ReturnRows(row);
        Arrange();
    }

    private SceneObject AddRow(int idx)
    {
        SceneObject row = Pool.Take();
        row.Transform.SetParent(Content, keepWorld: false);
        Bind(row, idx);
        return row;
    }

    /// <summary>Shows an item on a row. An exception is logged, and the other rows are still shown.</summary>
    private void Bind(SceneObject row, int idx)
    {
        try
        {
            SendMessageToNewObject(row, idx);
        }
        catch (Exception failure)
        {
            LogUtils.Error("LoopScrollRect::SendMessageToNewObject list = ", Name, " index = ", idx.ToString(), " exception => ", failure.ToString());
        }
    }

    private void ReturnRows(int from)
    {
        for (int i = RowCount - 1; i >= from; i--)
        {
            ReturnRow(i);
        }
    }

    private void ReturnRow(int index)
    {
        SceneObject row = RowAt(index);
        SharpScrollCell? cell = row.GetComponent<SharpScrollCell>();
        if (cell != null)
        {
            cell.ClearData();
        }
        Pool.Return(row);
    }

    private SceneObject RowAt(int index) => Content!.GetChild(index).SceneObject;

    private SharpScrollCell? CellOf(int item)
    {
        int row = item - itemTypeStart;
        return row >= 0 && row < RowCount ? RowAt(row).GetComponent<SharpScrollCell>() : null;
    }

    private void TellPage(Action<int>? call, int reached)
    {
        if (call is not null && mFreshItemAmouts > 0 && reached % mFreshItemAmouts == 0)
        {
            call(reached);
        }
    }

    /// <summary>A row, and where it is, for <see cref="Settle"/>.</summary>
    private (Transform? Row, float Place) Hold(int index)
    {
        Transform? row = index < RowCount ? Content!.GetChild(index) : null;
        return (row, row == null ? 0f : PlaceOf(row));
    }

    /// <summary>Lays the rows out anew, with one of them staying where it was.</summary>
    private void Settle(Transform? row, float place)
    {
        Arrange();
        if (row != null)
        {
            Move(place - PlaceOf(row));
        }
    }

    private void Arrange()
    {
        Layout.Arrange(Content!);
        Content!.Size = Content.Size.WithElement(m_axis, Layout.Measure(Content, m_axis).Preferred);
    }

    /// <summary>Moves the rows along the list without the player noticing.</summary>
    private void Move(float way) => Shift(Vector2.Zero.WithElement(m_axis, directionSign * way));

    private float PlaceOf(Transform row) => directionSign * (Content!.LocalPosition[m_axis] + row.LocalPosition[m_axis]);
}
