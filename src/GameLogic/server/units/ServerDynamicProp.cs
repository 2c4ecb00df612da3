namespace GameLogic.Server;

/// <summary>
/// The buffs of one unit, and the sums of what they add to its numbers. The sums follow within a tenth of a second,
/// or at once with <see cref="ForceUpdateBuffProp"/>. Its events are those of <see cref="ServerProp"/>, without the unit's id.
/// </summary>
public partial class ServerDynamicProp : EventDispatcher, IPool
{
    private const float TICK_SECONDS = 0.1f;

    private readonly Numbers<Bonus> m_sums = new();
    private readonly List<ServerNormalBuff> m_normalBuffList = [];
    private readonly List<ServerTriggerBuff> m_triggerBuffList = [];
    private readonly List<ServerEquipBuff> m_equipBuffList = [];
    private readonly OnBubbleEventHandler m_onBuffEnd;
    private readonly OnBubbleEventHandler m_onTick;
    private Timer? m_timer;
    private bool m_isDirty;

    public ServerDynamicProp()
    {
        m_onBuffEnd = OnBuffEndOfLifeHandler;
        m_onTick = OnTickHandler;
    }

    /// <summary>The next hit takes nothing. The three are set by buffs, and each hit uses up one.</summary>
    public bool unDead { get; set; }

    /// <inheritdoc cref="unDead"/>
    public bool blockDmg { get; set; }

    /// <inheritdoc cref="unDead"/>
    public bool invincible { get; set; }

    /// <summary>Whether the next hit takes nothing anyway.</summary>
    public bool isShielded => unDead || blockDmg || invincible;

    /// <summary>Whether a buff keeps the unit from beginning anything.</summary>
    public bool isStunned
    {
        get
        {
            foreach (ServerNormalBuff buff in m_normalBuffList)
            {
                if (buff.buffInfo!.ControlType != 0)
                {
                    return true;
                }
            }
            return false;
        }
    }

    /// <summary>The sum of all buffs.</summary>
    public int this[Bonus bonus] => m_sums[bonus];

    /// <summary>Puts a buff on the unit. One that is refused stays the caller's, see <see cref="ServerBuffFactory.RecycleRefused"/>.</summary>
    public void AddBuff(ServerBaseBuff buff)
    {
        switch (buff)
        {
            case ServerNormalBuff normal:
                AddNormalBuff(normal);
                break;
            case ServerTriggerBuff trigger when !m_triggerBuffList.Contains(trigger):
                trigger.AddEventListener(ServerBaseBuff.BUFF_END_OF_LIFE, m_onBuffEnd);
                m_triggerBuffList.Add(trigger);
                Tell(ServerProp.PROP_ADD_TRIGGER_BUFF, trigger);
                break;
            case ServerEquipBuff equip when !m_equipBuffList.Contains(equip):
                m_equipBuffList.Add(equip);
                m_isDirty = true;
                Tell(ServerProp.PROP_ADD_EQUIP_BUFF, equip);
                break;
        }
        buff.dynamicProp = this;
    }

    /// <summary>Takes a buff off the unit. Normal ones go back to the factory.</summary>
    public void RemoveBuff(ServerBaseBuff? buff)
    {
        switch (buff)
        {
            case ServerNormalBuff normal:
                RemoveNormalBuff(normal);
                break;
            case ServerTriggerBuff trigger when m_triggerBuffList.Remove(trigger):
                trigger.RemoveEventListener(ServerBaseBuff.BUFF_END_OF_LIFE, m_onBuffEnd);
                Tell(ServerProp.PROP_REMOVE_TRIGGER_BUFF, trigger);
                break;
            case ServerEquipBuff equip when m_equipBuffList.Remove(equip):
                m_isDirty = true;
                Tell(ServerProp.PROP_REMOVE_EQUIP_BUFF, equip);
                break;
        }
    }

    /// <summary>Takes all buffs off. The sums stay until the unit's own reset.</summary>
    public void ClearBuff()
    {
        foreach (ServerNormalBuff buff in m_normalBuffList)
        {
            ServerBuffFactory.Ins.Recycle(buff);
        }
        foreach (ServerTriggerBuff buff in m_triggerBuffList)
        {
            ServerBuffFactory.Ins.Recycle(buff);
        }
        m_normalBuffList.Clear();
        m_triggerBuffList.Clear();
        // Not recycled: they belong to the equipment.
        m_equipBuffList.Clear();
        ClearGroups();
        unDead = blockDmg = invincible = false;
        DispatchEvent(ServerProp.PROP_CLEAR_ALL_BUFF, null);
    }

    /// <summary>Sums anew when a buff came or went since the last time.</summary>
    public void ForceUpdateBuffProp()
    {
        if (!m_isDirty)
        {
            return;
        }
        m_isDirty = false;
        m_sums.Clear();
        foreach (ServerNormalBuff buff in m_normalBuffList)
        {
            ReadProp(buff);
        }
        foreach (ServerEquipBuff buff in m_equipBuffList)
        {
            ReadProp(buff);
        }
        DispatchEvent(ServerProp.PROP_REFRESH, null);
    }

    /// <summary>Sets the sums to 0. Buffs that are there count again from the next tick on.</summary>
    public void ResetProp()
    {
        m_sums.Clear();
        m_isDirty |= m_normalBuffList.Count + m_equipBuffList.Count > 0;
    }

    public void ReadProp(IServerBuff buff) => m_sums.Add(buff.bonuses);

    /// <summary>Appends the ids of the buffs, without those of equipment.</summary>
    public void GetBuffIds(List<string> ids)
    {
        foreach (ServerNormalBuff buff in m_normalBuffList)
        {
            ids.Add(buff.buffInfo!.BuffID);
        }
        foreach (ServerTriggerBuff buff in m_triggerBuffList)
        {
            ids.Add(buff.buffInfo!.BuffID);
        }
    }

    /// <summary>The sums, as the client reads them; the caller owns them.</summary>
    public VarStore ToStore()
    {
        VarStore store = VarStore.CreateVarStore();
        m_sums.AddTo(store);
        return store;
    }

    public void Allocate()
    {
        m_isDirty = false;
        m_sums.Clear();
        m_timer = Timer.Get();
        m_timer.Init(TICK_SECONDS, 0);
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, m_onTick);
        m_timer.Start();
    }

    public void Recycle()
    {
        ClearBuff();
        Timer.Release(m_timer!);
        m_timer = null;
    }

    private void OnTickHandler(VarStore varStore)
    {
        UpdateAll(m_normalBuffList);
        UpdateAll(m_triggerBuffList);
        ForceUpdateBuffProp();
    }

    private void OnBuffEndOfLifeHandler(VarStore varStore) => RemoveBuff(varStore.GetObject() as ServerBaseBuff);

    private void Tell(int eventId, ServerBaseBuff buff) => DispatchEvent(eventId, VarStore.CreateVarStore().AddObject(buff));

    /// <summary>Buffs end, and so leave the list, in the middle of it.</summary>
    private static void UpdateAll<T>(List<T> buffs) where T : ServerBaseBuff
    {
        List<T> present = ListPool<T>.Get();
        present.AddRange(buffs);
        foreach (T buff in present)
        {
            buff.Update();
        }
        ListPool<T>.Release(present);
    }
}
