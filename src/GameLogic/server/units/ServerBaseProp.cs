namespace GameLogic.Server;

/// <summary>A unit's numbers: what it has by itself, and what its buffs make of that. They may be asked for until the unit goes back to its pool.</summary>
public abstract class ServerBaseProp : EventDispatcher, IPool
{
    /// <summary>What the unit has by itself; for the level, the experience, health and mana what they are now.</summary>
    protected readonly Numbers<Stat> m_base = new();

    private ServerDynamicProp? m_dynamicProp;

    protected ServerBaseProp()
    {
        level = exp = 1;
        m_base[Stat.AttackSpdValue] = 1;
    }

    /// <summary>The same as that of the client's unit.</summary>
    public string uniqueId { get; set; } = "";

    /// <summary>The buffs and what they add. None in the pool.</summary>
    public ServerDynamicProp dynamicProp => m_dynamicProp!;

    /// <summary>Whether the unit has gone back to its pool. Do not use it any more then.</summary>
    public bool isRecycle { get; set; }

    public int level
    {
        get => m_base[Stat.Level];
        set => m_base[Stat.Level] = value;
    }

    /// <summary>For a monster, the experience that the kill is worth.</summary>
    public int exp
    {
        get => m_base[Stat.Exp];
        set => m_base[Stat.Exp] = value;
    }

    public int hpValue
    {
        get => this[Stat.HpValue];
        set => m_base[Stat.HpValue] = value;
    }

    public int mpValue
    {
        get => this[Stat.MpValue];
        set => m_base[Stat.MpValue] = value;
    }

    public int maxHpValue => this[Stat.MaxHpValue];
    public int maxMpValue => this[Stat.MaxMpValue];
    public int attackValue => this[Stat.AttackValue];
    public int defenseValue => this[Stat.DefenseValue];
    public int healPowerRec => this[Stat.HealPowerRec];
    public int castSpdPct => this[Stat.CastSpdPct];
    public int cdRedPct => this[Stat.CDRedPct];

    /// <summary>The number with all bonuses.</summary>
    public virtual int this[Stat stat] => stat switch
    {
        Stat.Level or Stat.Exp or Stat.HpValue or Stat.MpValue or Stat.SightValue or Stat.AttackRangeType => m_base[stat],
        Stat.MaxHpValue => Final(stat, Bonus.HPAdd, Bonus.HPPct),
        Stat.MaxMpValue => Final(stat, Bonus.MPAdd, Bonus.MPPct),
        Stat.SpeedValue => Final(stat, Bonus.SpdAdd, Bonus.SpdPct),
        Stat.AttackValue => Final(stat, Bonus.AtkAdd, Bonus.AtkPct),
        Stat.DefenseValue => Final(stat, Bonus.DefAdd, Bonus.DefPct),
        Stat.HitValue => Final(stat, Bonus.HitAdd, Bonus.HitPct),
        Stat.EvdValue => Final(stat, Bonus.EvdAdd, Bonus.EvdPct),
        // A time, which gets shorter.
        Stat.AttackSpdValue => int.CreateSaturating(m_base[stat] * 100L / Math.Max(1L, dynamicProp[Bonus.AtkSpdAdd] + 100L)),
        Stat.AttackRangeValue => Sum(stat, Bonus.AtkRadiusAdd),
        Stat.CrtRate => Sum(stat, Bonus.CrtPct),
        Stat.BeCrtRedRate => Sum(stat, Bonus.BeCrtRedPct),
        Stat.CrtDmgRate => Sum(stat, Bonus.CrtDmgPct),
        Stat.BeCrtDmgRedRate => Sum(stat, Bonus.BeCrtDmgRedPct),
        Stat.HpRec => Sum(stat, Bonus.HPRecAdd),
        Stat.HealPowerRec => Sum(stat, Bonus.HealPowerPct),
        Stat.HitHPRec => Sum(stat, Bonus.HitRecHPAdd),
        Stat.KillHPRec => Sum(stat, Bonus.KillRecHPAdd),
        Stat.MpRec => Sum(stat, Bonus.MPRecAdd),
        Stat.HitMPRec => Sum(stat, Bonus.HitRecMPAdd),
        Stat.KillMPRec => Sum(stat, Bonus.KillRecMPAdd),
        // From here on both have the same names in the same order.
        _ => Sum(stat, Bonus.CastSpdPct + (stat - Stat.CastSpdPct)),
    };

    /// <summary>A value with an amount and then a percentage on top; never below 0.</summary>
    public int CalFinal(int baseValue, int add, int pct) => Math.Max(0, int.CreateSaturating((pct + 100f) * ((long)baseValue + add) / 100f));

    /// <summary>The unit's record, as the client reads it; the caller owns it.</summary>
    public virtual VarStore ToStore()
    {
        VarStore store = VarStore.CreateVarStore().AddString(uniqueId);
        for (Stat stat = Stat.Level; stat <= Stat.SealEffectRedPct; stat++)
        {
            store.AddInt(this[stat]);
        }
        return store;
    }

    /// <summary>Back to what the unit has by itself. Buffs stay and count again from the next tick on.</summary>
    public virtual void Reset() => m_dynamicProp?.ResetProp();

    public virtual void ClearBuff() => m_dynamicProp?.ClearBuff();

    public virtual void Instance()
    {
    }

    public virtual void Allocate()
    {
        isRecycle = false;
        m_dynamicProp = ObjectPoolEx<ServerDynamicProp>.Get();
    }

    public virtual void Recycle()
    {
        RemoveEventListeners();
        if (m_dynamicProp is not null)
        {
            ObjectPoolEx<ServerDynamicProp>.Release(m_dynamicProp);
            m_dynamicProp = null;
            isRecycle = true;
        }
    }

    private int Final(Stat stat, Bonus add, Bonus pct) => CalFinal(m_base[stat], dynamicProp[add], dynamicProp[pct]);

    private int Sum(Stat stat, Bonus bonus) => int.CreateSaturating((long)m_base[stat] + dynamicProp[bonus]);
}
