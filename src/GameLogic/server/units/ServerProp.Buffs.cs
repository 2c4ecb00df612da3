namespace GameLogic.Server;

// The unit's buffs: what they do to its maxima, how they take hits for it, and their events with the unit's id.
public abstract partial class ServerProp
{
    /// <summary>Passes on what <see cref="ServerDynamicProp"/> tells. Made once, since units come and go with every room.</summary>
    private readonly (int EventId, OnBubbleEventHandler Handler)[] m_buffEvents;

    protected ServerProp()
    {
        m_buffEvents =
        [
            .. new[] { PROP_ADD_NORMAL_BUFF, PROP_REMOVE_NORMAL_BUFF, PROP_ADD_TRIGGER_BUFF, PROP_REMOVE_TRIGGER_BUFF, PROP_ADD_EQUIP_BUFF, PROP_REMOVE_EQUIP_BUFF }
                .Select(eventId => (eventId, (OnBubbleEventHandler)(varStore => OnBuffHandler(eventId, varStore)))),
            (PROP_CLEAR_ALL_BUFF, _ => DispatchEvent(PROP_CLEAR_ALL_BUFF, Store())),
            (PROP_REFRESH, _ => DispatchEvent(PROP_REFRESH, Store())),
        ];
        m_onRestore = OnRestoreHandler;
    }

    public virtual void AddBuff(ServerBaseBuff buff) => dynamicProp.AddBuff(buff);

    public virtual void RemoveBuff(ServerBaseBuff? buff) => dynamicProp.RemoveBuff(buff);

    public virtual void ForceUpdateBuffProp() => dynamicProp.ForceUpdateBuffProp();

    public void GetBuffIds(List<string> ids) => dynamicProp.GetBuffIds(ids);

    /// <inheritdoc cref="ServerDynamicProp.TriggerAddBuff"/>
    public virtual void TriggerAddBuff(ServerBaseBuff buff) => dynamicProp.TriggerAddBuff(buff);

    /// <inheritdoc cref="ServerDynamicProp.TriggerAttack"/>
    public virtual void TriggerAttack(ServerCalResult result) => dynamicProp.TriggerAttack(result);

    /// <summary>Takes a hit, unless a buff does it for the unit. A miss uses up such a buff as well.</summary>
    public virtual void TriggerInjured(ServerCalResult result)
    {
        // The attacker may die of what the buffs do, and loses his id.
        string attackUid = result.attack.uniqueId;
        dynamicProp.TriggerInjured(result);
        if (isRecycle)
        {
            return;
        }
        if (dynamicProp.unDead)
        {
            dynamicProp.unDead = false;
            DispatchEvent(PROP_UNDEAD_TRIGGER_BUFF, null);
        }
        else if (dynamicProp.blockDmg)
        {
            dynamicProp.blockDmg = false;
            DispatchEvent(PROP_BLOCKDAMGE_TRIGGER_BUFF, null);
        }
        else if (dynamicProp.invincible)
        {
            dynamicProp.invincible = false;
            DispatchEvent(PROP_INVINCIBLE_TRIGGER_BUFF, null);
        }
        else
        {
            ReduceHp(result.type, result.hurtValue, attackUid);
        }
    }

    private void OnBuffHandler(int eventId, VarStore varStore)
    {
        object buff = varStore.GetObject();
        if (buff is IServerBuff changed)
        {
            KeepShares(changed.bonuses);
        }
        DispatchEvent(eventId, Store().AddObject(buff));
    }

    /// <summary>Health and mana follow the maxima that the buff changes.</summary>
    private void KeepShares(Numbers<Bonus> bonuses)
    {
        if (bonuses[Bonus.HPAdd] != 0 || bonuses[Bonus.HPPct] != 0 || bonuses[Bonus.MPAdd] != 0 || bonuses[Bonus.MPPct] != 0)
        {
            (int hp, int maxHp, int mp, int maxMp) = (hpValue, maxHpValue, mpValue, maxMpValue);
            ForceUpdateBuffProp();
            ResetMaxHp(hp, maxHpValue, maxHp);
            ResetMaxMp(mp, maxMpValue, maxMp);
            DispatchEvent(PROP_REFRESH, Store());
        }
    }
}
