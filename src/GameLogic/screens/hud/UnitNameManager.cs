using System.Numerics;

namespace GameLogic.Screens;

/// <summary>Shows the names of the people and things near the hero in the town.</summary>
public class UnitNameManager : Singler<UnitNameManager>, ISingler
{
    /// <summary>The distance from which on nothing shows its name.</summary>
    private const float SHOW_UNIT_NAME = 20f;

    /// <summary>Seconds between two checks of who is near.</summary>
    private const float PERIOD = 0.12f;

    private readonly List<UnitName> m_units = [];
    private Timer? m_timer;
    private Transform? m_player;

    public virtual void OnInit()
    {
    }

    /// <summary>Begins to check who is near. The hero must be there.</summary>
    public void Start()
    {
        StopTimer();
        m_timer = Timer.Get();
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, OnTimerHandler);
        m_timer.Init(PERIOD, 0);
        m_timer.Start();
        m_player = UnitManager.Ins.player!.Transform;
    }

    /// <summary>Forgets all names. Those that are seen go with the HUD.</summary>
    public void Clear()
    {
        StopTimer();
        m_units.Clear();
    }

    public void AddNpcName(string uniqueId, Vector3 position, string name)
    {
        if (Find(uniqueId) < 0)
        {
            m_units.Add(new UnitName(uniqueId, position, name));
        }
    }

    /// <summary>Forgets a name. One that is visible stays so until the HUD is cleared.</summary>
    public void Remove(string uniqueId)
    {
        if (Find(uniqueId) is int index and >= 0)
        {
            m_units.RemoveAt(index);
        }
    }

    private int Find(string uniqueId)
    {
        for (int i = 0; i < m_units.Count; i++)
        {
            if (m_units[i].uniqueId == uniqueId)
            {
                return i;
            }
        }
        return -1;
    }

    private void StopTimer()
    {
        if (m_timer is not null)
        {
            Timer.Release(m_timer);
            m_timer = null;
        }
    }

    private void OnTimerHandler(VarStore varStore)
    {
        if (m_player == null)
        {
            return;
        }
        foreach (UnitName unit in m_units)
        {
            float distance = MathUtils.Distance2D(m_player.Position, unit.position);
            if (distance <= SHOW_UNIT_NAME)
            {
                unit.ShowName(1f - distance / SHOW_UNIT_NAME);
            }
            else
            {
                unit.HideName();
            }
        }
    }

    /// <summary>Somebody or something with a name.</summary>
    public sealed class UnitName(string uniqueId, Vector3 position, string name)
    {
        private NameHead? m_npcNameHead;

        public string uniqueId { get; } = uniqueId;

        public Vector3 position { get; } = position;

        /// <param name="alpha">How near the hero is, from 0 to 1. A new name stays invisible until the next check.</param>
        public void ShowName(float alpha)
        {
            if (m_npcNameHead is not null)
            {
                m_npcNameHead.alpha = alpha;
                return;
            }
            m_npcNameHead = ObjectPoolEx<NameHead>.Get();
            m_npcNameHead.Load(name, position);
            m_npcNameHead.alpha = 0f;
            HUDManager.Ins.Add(m_npcNameHead);
        }

        public void HideName()
        {
            if (m_npcNameHead is not null)
            {
                HUDManager.Ins.Remove(m_npcNameHead);
                ObjectPoolEx<NameHead>.Release(m_npcNameHead);
                m_npcNameHead = null;
            }
        }
    }
}
