namespace GameLogic.Combat;

public partial class UnitManager
{
    /// <summary>The units whose trees are paused, each once.</summary>
    private readonly List<Unit> m_pauseUnits = [];

    private bool m_isPaused;

    /// <summary>Whether everybody is held.</summary>
    public bool isPaused => m_isPaused;

    /// <summary>Holds everybody's tree until <see cref="UnPause"/>, also the trees that would start meanwhile.</summary>
    public void Pause()
    {
        m_isPaused = true;
        foreach (Unit unit in m_units)
        {
            Hold(unit);
        }
    }

    public void UnPause()
    {
        m_isPaused = false;
        while (m_pauseUnits.Count > 0)
        {
            Unit unit = m_pauseUnits[0];
            m_pauseUnits.RemoveAt(0);
            if (unit != null && unit.behaviorTree != null)
            {
                unit.behaviorTree.Resume();
            }
        }
    }

    /// <summary>Lets a tree that has just started wait for the end of the pause.</summary>
    private void HoldIfPaused(Unit unit)
    {
        if (m_isPaused)
        {
            Hold(unit);
        }
    }

    private void Hold(Unit unit)
    {
        if (unit.behaviorTree != null)
        {
            unit.behaviorTree.Pause();
        }
        if (!m_pauseUnits.Contains(unit))
        {
            m_pauseUnits.Add(unit);
        }
    }
}
