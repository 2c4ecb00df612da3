namespace Velmora.BasicLib.Manager;

/// <summary>
/// Calls its targets in the order in which they registered. What a call adds or removes takes effect in the next pass;
/// what a call throws ends the pass.
/// </summary>
public abstract class TargetLoop<TLoop, TTarget> : SinglerMono<TLoop> where TLoop : TargetLoop<TLoop, TTarget> where TTarget : class
{
    private readonly List<TTarget> m_targets = [];
    private readonly List<TTarget> m_temps = [];

    /// <summary>Registers the target unless it is registered already.</summary>
    public void Add(TTarget value)
    {
        if (IndexOf(value) < 0)
        {
            m_targets.Add(value);
        }
    }

    public void Remove(TTarget value)
    {
        int index = IndexOf(value);
        if (index >= 0)
        {
            m_targets.RemoveAt(index);
        }
    }

    public void Clear()
    {
        m_targets.Clear();
        m_temps.Clear();
    }

    protected void RunPass(Action<TTarget> call)
    {
        m_temps.Clear();
        m_temps.AddRange(m_targets);
        for (int i = 0; i < m_temps.Count; i++)
        {
            call(m_temps[i]);
        }
    }

    private int IndexOf(TTarget value)
    {
        for (int i = 0; i < m_targets.Count; i++)
        {
            if (ReferenceEquals(m_targets[i], value))
            {
                return i;
            }
        }
        return -1;
    }
}
