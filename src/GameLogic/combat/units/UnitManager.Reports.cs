using System.Numerics;

namespace GameLogic.Combat;

// The server inside the game judges areas by the places that it is told here.
public partial class UnitManager
{
    private const float REPORT_SECONDS = 1f;

    private readonly DynamicMovePrevCache m_dynamicPrevCache = new();
    private Timer? m_timer;

    /// <summary>Begins to tell the server once a second who has moved.</summary>
    public void Start()
    {
        // A reset ends all timers, this one too.
        if (m_timer is null or { destroied: true })
        {
            m_timer = Timer.Get();
            m_timer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, OnTimerHandler);
            m_timer.Init(REPORT_SECONDS, 0);
        }
        m_timer.Start();
    }

    public void Stop()
    {
        if (m_timer is not null)
        {
            Timer.Release(m_timer);
            m_timer = null;
        }
    }

    /// <summary>Tells the server at once where the unit is, when that has changed.</summary>
    public void ForceUpdatePos(DynamicUnit unit)
    {
        if (m_dynamicPrevCache.CheckChange(unit))
        {
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_UPDATE_UNIT_INFO, Describe(VarStore.CreateVarStore().AddInt(1), unit));
        }
    }

    /// <summary>Tells the server at once of all units that have moved since it was last told, so that it judges a blow by where they are.</summary>
    public void UpdatePoses()
    {
        List<DynamicUnit> changed = ListPool<DynamicUnit>.Get();
        foreach (Unit unit in m_units)
        {
            if (m_dynamicPrevCache.CheckChange((DynamicUnit)unit))
            {
                changed.Add((DynamicUnit)unit);
            }
        }
        if (changed.Count > 0)
        {
            VarStore store = VarStore.CreateVarStore().AddInt(changed.Count);
            foreach (DynamicUnit unit in changed)
            {
                Describe(store, unit);
            }
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_UPDATE_UNIT_INFO, store);
        }
        ListPool<DynamicUnit>.Release(changed);
    }

    private static VarStore Describe(VarStore store, DynamicUnit unit) => store
        .AddString(unit.unitId)
        .AddVector3(unit.Transform.Position)
        .AddVector3(unit.Transform.Forward)
        .AddVector3(unit.Transform.Right)
        .AddBool(unit.isCanBeAttack)
        .AddFloat(unit.radius);

    private void OnTimerHandler(VarStore varStore)
    {
        List<Vector3> positions = ListPool<Vector3>.Get();
        foreach (Unit unit in m_units)
        {
            if (unit is DynamicUnit { isDead: false })
            {
                positions.Add(unit.Transform.Position);
            }
        }
        TileManager.Ins.UpdateGrid(positions);
        ListPool<Vector3>.Release(positions);
        UpdatePoses();
    }
}
