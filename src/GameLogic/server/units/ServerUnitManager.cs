namespace GameLogic.Server;

/// <summary>All units of the server inside the game: the hero, the monsters of the level by their rooms, and the partners.</summary>
public partial class ServerUnitManager : Singler<ServerUnitManager>, ISingler
{
    /// <summary>In the order in which they came.</summary>
    private readonly List<ServerProp> m_unitProps = [];

    /// <summary>By the gate to which they belong.</summary>
    private readonly Dictionary<int, List<ServerProp>> m_monsterDics = [];

    private readonly List<ServerProp> m_partnerPorps = [];

    /// <summary>The hero; null before the login and after a reset.</summary>
    public ServerPlayerProp? playerProp { get; private set; }

    /// <summary>Counts the levels. What was asked of the game server for an older one changes nothing in this one.</summary>
    public int levelNumber { get; private set; }

    public virtual void OnInit()
    {
    }

    /// <summary>Entering and leaving a level begin a new number; see <see cref="levelNumber"/>.</summary>
    public void BeginLevelNumber() => levelNumber++;

    /// <summary>Gives up all units, the hero too.</summary>
    public void Reset()
    {
        BeginLevelNumber();
        Clear();
        if (playerProp is not null)
        {
            ObjectPoolEx<ServerPlayerProp>.Release(playerProp);
            playerProp = null;
        }
        m_unitProps.Clear();
    }

    /// <summary>Gives up the level's monsters, the partners and the affixes. The hero stays.</summary>
    public void Clear()
    {
        foreach (List<ServerProp> monsters in m_monsterDics.Values)
        {
            foreach (ServerProp monster in monsters)
            {
                GiveUp(monster);
            }
            ListPool<ServerProp>.Release(monsters);
        }
        m_monsterDics.Clear();
        foreach (ServerProp partner in m_partnerPorps)
        {
            GiveUp(partner);
        }
        m_partnerPorps.Clear();
        m_currentBuffs.Clear();
    }

    public void Add(ServerProp unit)
    {
        if (m_unitProps.Contains(unit))
        {
            LogUtils.Warning("ServerUnitManager::Add unit => ", unit.uniqueId);
            return;
        }
        m_unitProps.Add(unit);
    }

    public void Remove(ServerProp unit)
    {
        if (!m_unitProps.Remove(unit))
        {
            LogUtils.Warning("ServerUnitManager::Remove unit => ", unit.uniqueId);
        }
    }

    public void Remove(string uniqueId)
    {
        if (Get(uniqueId) is { } unit)
        {
            Remove(unit);
        }
    }

    public ServerProp? Get(string uniqueId)
    {
        foreach (ServerProp unit in m_unitProps)
        {
            if (unit.uniqueId == uniqueId)
            {
                return unit;
            }
        }
        return null;
    }

    /// <summary>Takes over where the client's units are.</summary>
    public void UpdateClientInfo(VarStore varStore)
    {
        const int cells = 5;
        for (int count = varStore.GetInt(); count > 0; count--)
        {
            if (Get(varStore.GetString()) is { } unit)
            {
                unit.UpdateClentInfo(varStore);
            }
            else
            {
                varStore.position += cells;
            }
        }
    }

    /// <summary>Takes a monster or a partner out of the game and puts it back into its pool.</summary>
    private void GiveUp(ServerProp unit)
    {
        Remove(unit);
        ServerSkillManager.Ins.DestroySkillLogic(unit.uniqueId);
        if (unit is ServerMonsterProp monster)
        {
            ObjectPoolEx<ServerMonsterProp>.Release(monster);
        }
        else
        {
            ObjectPoolEx<ServerPartnerProp>.Release((ServerPartnerProp)unit);
        }
    }
}
