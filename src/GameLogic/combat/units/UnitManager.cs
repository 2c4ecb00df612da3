namespace GameLogic.Combat;

/// <summary>Knows all who fight in the present scene, in the order in which they came.</summary>
public partial class UnitManager : Singler<UnitManager>, ISingler
{
    private readonly List<Unit> m_units = [];
    private readonly Dictionary<string, Unit> m_unitDics = [];

    public void OnInit()
    {
    }

    /// <summary>Does nothing when a unit with this id is here already.</summary>
    public void Add(Unit unit)
    {
        if (m_unitDics.TryAdd(unit.unitId, unit))
        {
            m_units.Add(unit);
        }
    }

    public void Remove(Unit unit)
    {
        if (m_unitDics.Remove(unit.unitId, out Unit? known))
        {
            m_units.Remove(known);
            m_dynamicPrevCache.Remove((DynamicUnit)known);
        }
    }

    public Unit? GetUnitById(string unitId) => m_unitDics.GetValueOrDefault(unitId);

    /// <summary>Takes back monsters and partners, and the hero too when he is included.</summary>
    public void Clear(bool include)
    {
        foreach (Unit unit in m_units.ToArray())
        {
            if (unit is Monster monster)
            {
                DestroyMonster(monster.GetComponent<MonsterWarp>()!);
            }
            else if (unit is Partner partner)
            {
                DestroyPartner(partner.GetComponent<PartnerWarp>()!);
            }
        }
        if (include)
        {
            // The next player starts at the default place.
            m_playerDefalutPos = null;
            // A dead hero is not registered, but his figure is still there.
            if (m_playerWarp != null && !m_playerWarp.inPool)
            {
                DestroyPlayer(m_playerWarp);
            }
        }
        m_dynamicPrevCache.Clear();
        Stop();
    }
}
