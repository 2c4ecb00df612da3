namespace GameLogic.Screens;

/// <summary>The buffs of one unit as a strip of icons, in the order in which they came. Equal ones are shown side by side.</summary>
public class BuffIcons
{
    private readonly List<string> m_buffName = [];
    private readonly SharpLoopHorizontalRect m_loopBuffIcon;

    public BuffIcons(SharpLoopHorizontalRect list)
    {
        m_loopBuffIcon = list;
        list.SetCellClass<BuffIconCell>();
    }

    /// <summary>Nothing happens for buffs that have no icon.</summary>
    public void Add(string buffId)
    {
        if (IconOf(buffId) is { Length: > 0 } icon)
        {
            m_buffName.Add(icon);
            Refresh();
        }
    }

    /// <summary>Takes one icon of this buff away.</summary>
    public void Remove(string buffId)
    {
        if (IconOf(buffId) is { } icon && m_buffName.Remove(icon))
        {
            Refresh();
        }
    }

    public void Clear()
    {
        m_buffName.Clear();
        m_loopBuffIcon.ClearCells();
    }

    private static string? IconOf(string buffId) => API.Serializer.GetSerializer<BuffSerializer>()!.GetBuffInfo(buffId)?.iconName;

    private void Refresh()
    {
        m_loopBuffIcon.SetObjectsToFill(m_buffName);
        m_loopBuffIcon.RefreshCells(true);
    }
}
