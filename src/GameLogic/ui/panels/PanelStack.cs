namespace GameLogic.UI;

/// <summary>The panels that are shown, from back to front. It keeps their order and lets others walk through it.</summary>
public class PanelStack<T> where T : BaseIPanel
{
    private readonly List<T> m_list = [];

    public int count => m_list.Count;

    /// <summary>The place of the front panel; 0 also when there is none.</summary>
    public int maxPosition => Math.Max(m_list.Count - 1, 0);

    public bool Contains(T panel) => m_list.Contains(panel);

    /// <summary>Adds a panel and sorts all by their sort values. One that is held already stays where it is.</summary>
    public void Push(T panel)
    {
        if (!m_list.Contains(panel))
        {
            m_list.Add(panel);
            m_list.Sort(static (a, b) => a.sortValue.CompareTo(b.sortValue));
        }
    }

    public void Remove(T panel) => m_list.Remove(panel);

    /// <summary>Where a walk from the panel begins, see <see cref="NextBehind"/>.</summary>
    public int GetNextPosition(T panel) => m_list.Count == 0 ? 0 : m_list.IndexOf(panel);

    /// <summary>Steps to the next panel behind a place; false when there is none.</summary>
    public bool NextBehind(ref int position, ref T? panel)
    {
        position--;
        if ((uint)position >= (uint)m_list.Count)
        {
            return false;
        }
        panel = m_list[position];
        return true;
    }

    /// <summary>Takes out the front panel.</summary>
    public T? Pop()
    {
        T? top = Peek();
        if (top is not null)
        {
            m_list.RemoveAt(m_list.Count - 1);
        }
        return top;
    }

    public T? Peek() => m_list.Count == 0 ? null : m_list[^1];

    public void Clear() => m_list.Clear();
}
