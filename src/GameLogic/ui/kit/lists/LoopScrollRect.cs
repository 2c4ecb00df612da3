using System.Collections;

namespace GameLogic.UI.Kit;

/// <summary>
/// A scrolled list of any length. Rows exist only for the items in view and a little around them; each shows its item
/// through a cell. Cells tell their events through the list. How far the list reaches follows from the rows in view.
/// </summary>
public abstract partial class LoopScrollRect : ScrollView, IEventDispatcher
{
    /// <summary>Raised for the wheel and for drags, with the pointer's event.</summary>
    public static readonly int ON_SCROLL_EVENTID = StringHash.Of("ON_SCROLL_EVENTID");

    /// <inheritdoc cref="ON_SCROLL_EVENTID"/>
    public static readonly int ON_DRAG_EVENTID = StringHash.Of("ON_DRAG_EVENTID");

    /// <inheritdoc cref="ON_SCROLL_EVENTID"/>
    public static readonly int ON_BEGIN_DRAG_EVENTID = StringHash.Of("ON_BEGIN_DRAG_EVENTID");

    /// <inheritdoc cref="ON_SCROLL_EVENTID"/>
    public static readonly int ON_END_DRAG_EVENTID = StringHash.Of("ON_END_DRAG_EVENTID");

    private ArrayList? objectsToFill;

    /// <summary>The list's own events and those of its cells.</summary>
    public EventDispatcher m_EventDispatcher { get; } = new();

    /// <summary>The number of the item that cells learn to be the selected one, or -1. Set it before a refresh.</summary>
    public int m_SelectedIndex { get; set; } = -1;

    /// <inheritdoc cref="m_SelectedIndex"/>
    public int SelectedIndex
    {
        get => m_SelectedIndex;
        set => m_SelectedIndex = value;
    }

    /// <summary>How many items there are; negative for a list without an end.</summary>
    public int totalCount { get; set; }

    /// <summary>Raised when the player begins to draw the list.</summary>
    public Signal OnBeginDragEvent { get; } = new();

    /// <summary>Raised when the player lets the list go.</summary>
    public Signal OnEndDragEvent { get; } = new();

    /// <summary>Free for scripts; the list itself does not read it.</summary>
    public bool isAutoEnd { get; set; }

    public ArrayList? ObjectData => objectsToFill;

    public int length => objectsToFill is null ? 0 : objectsToFill.Count;

    /// <summary>The selected item, or null.</summary>
    public object? SelectedObject => ItemAt(m_SelectedIndex);

    public void SetObjectsToFill<T>(T[]? values) => SetObjectsToFill(values is null ? null : ArrayPool.Get(values));

    /// <summary>Takes over the items. The rows show them after <see cref="RefreshCells(bool)"/>.</summary>
    public void SetObjectsToFill<T>(List<T>? values) => SetObjectsToFill(values is null ? null : ArrayPool.Get(values));

    /// <summary>Takes a list from the pool, which then belongs to this one.</summary>
    public void SetObjectsToFill(ArrayList? values)
    {
        if (values is null)
        {
            LogUtils.Warning("LoopScroolRect SetObjectsToFull values is null !");
            return;
        }
        ReleaseData();
        objectsToFill = values;
        totalCount = values.Count;
        if (totalCount == 0)
        {
            ClearCells();
        }
    }

    /// <summary>Adds an item, which the next refresh or scroll brings.</summary>
    public void AddItemAtLast(object obj)
    {
        (objectsToFill ??= ArrayPool.Get()).Add(obj);
        totalCount = length;
    }

    public void RemoveSingleItem(object obj) => RemoveSingleItem(objectsToFill is null ? -1 : objectsToFill.IndexOf(obj));

    public void RemoveSingleItem(int index)
    {
        if (index >= 0 && index < length)
        {
            objectsToFill!.RemoveAt(index);
            totalCount = length;
            RefreshCells();
        }
    }

    /// <summary>Puts another item in the place of one that has a row.</summary>
    public virtual void FreshSingleItem(object? obj, int idx)
    {
        SharpScrollCell? cell = CellOf(idx);
        if (cell != null && idx < length)
        {
            objectsToFill![idx] = obj;
            if (obj is not null)
            {
                cell.SetData(obj);
            }
        }
    }

    public virtual void AddEventListener(int type, OnBubbleEventHandler function) => m_EventDispatcher.AddEventListener(type, function);

    public virtual bool DispatchEvent(int eventId, VarStore? varStore) => m_EventDispatcher.DispatchEvent(eventId, varStore);

    public virtual bool HasEventListener(int type) => m_EventDispatcher.HasEventListener(type);

    public virtual void RemoveEventListener(int type, OnBubbleEventHandler function) => m_EventDispatcher.RemoveEventListener(type, function);

    public virtual void RemoveEventListeners() => m_EventDispatcher.RemoveEventListeners();

    public override void OnScroll(PointerEvent e)
    {
        Tell(ON_SCROLL_EVENTID, e);
        base.OnScroll(e);
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        Tell(ON_BEGIN_DRAG_EVENTID, e);
        if (e.Button == PointerButton.Primary)
        {
            OnBeginDragEvent.Raise();
        }
        base.OnBeginDrag(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        Tell(ON_DRAG_EVENTID, e);
        base.OnDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        Tell(ON_END_DRAG_EVENTID, e);
        if (e.Button == PointerButton.Primary)
        {
            OnEndDragEvent.Raise();
        }
        base.OnEndDrag(e);
    }

    protected override void OnDestroy()
    {
        mNewStartItem = mNewEndItem = null;
        m_EventDispatcher.Destroy();
        ReleaseData();
    }

    /// <summary>Whether it is known which class the cells have.</summary>
    protected abstract bool HasCellClass { get; }

    /// <summary>Puts a cell on a row; null when that is not possible.</summary>
    protected abstract SharpScrollCell? MakeCell(SceneObject row);

    /// <summary>Shows an item on a row.</summary>
    protected virtual void SendMessageToNewObject(SceneObject row, int idx)
    {
        if (!HasCellClass || ItemAt(idx) is not { } item)
        {
            return;
        }
        SharpScrollCell? cell = row.GetComponent<SharpScrollCell>();
        if (cell == null)
        {
            cell = MakeCell(row);
        }
        if (cell == null)
        {
            LogUtils.Error("LoopScrollRect::SendMessageToNewObject cell is null.");
            return;
        }
        if (cell.eventDispatcher is null)
        {
            cell.eventDispatcher = m_EventDispatcher;
            cell.Init();
        }
        cell.index = idx;
        cell.selected = idx == m_SelectedIndex;
        cell.SetData(item);
    }

    private object? ItemAt(int index) => index >= 0 && index < length ? objectsToFill![index] : null;

    private void Tell(int eventId, PointerEvent e) => DispatchEvent(eventId, VarStore.CreateVarStore().AddObject(e));

    private void ReleaseData()
    {
        if (objectsToFill is not null)
        {
            ArrayPool.Release(objectsToFill);
            objectsToFill = null;
        }
    }
}
