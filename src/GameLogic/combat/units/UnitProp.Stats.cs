namespace GameLogic.Combat;

// The numbers by the names under which screens and scripts know them.
public partial class UnitProp
{
    public int level
    {
        get => m_stats[Stat.Level];
        set => m_stats[Stat.Level] = value;
    }

    public int exp
    {
        get => m_stats[Stat.Exp];
        set => m_stats[Stat.Exp] = value;
    }

    public virtual int hpValue
    {
        get => m_stats[Stat.HpValue];
        set => m_stats[Stat.HpValue] = value;
    }

    public virtual int maxHpValue
    {
        get => m_stats[Stat.MaxHpValue];
        set => m_stats[Stat.MaxHpValue] = value;
    }

    public virtual int mpValue
    {
        get => m_stats[Stat.MpValue];
        set => m_stats[Stat.MpValue] = value;
    }

    public virtual int maxMpValue
    {
        get => m_stats[Stat.MaxMpValue];
        set => m_stats[Stat.MaxMpValue] = value;
    }

    public virtual int speedValue
    {
        get => m_stats[Stat.SpeedValue];
        set => m_stats[Stat.SpeedValue] = value;
    }

    public virtual int attackValue
    {
        get => m_stats[Stat.AttackValue];
        set => m_stats[Stat.AttackValue] = value;
    }

    public virtual int defenseValue
    {
        get => m_stats[Stat.DefenseValue];
        set => m_stats[Stat.DefenseValue] = value;
    }

    public virtual int attackSpdValue
    {
        get => m_stats[Stat.AttackSpdValue];
        set => m_stats[Stat.AttackSpdValue] = value;
    }

    public virtual int attackRangeValue
    {
        get => m_stats[Stat.AttackRangeValue];
        set => m_stats[Stat.AttackRangeValue] = value;
    }

    public virtual int attackRangeType
    {
        get => m_stats[Stat.AttackRangeType];
        set => m_stats[Stat.AttackRangeType] = value;
    }

    public virtual int sightValue
    {
        get => m_stats[Stat.SightValue];
        set => m_stats[Stat.SightValue] = value;
    }

    public virtual int hitValue
    {
        get => m_stats[Stat.HitValue];
        set => m_stats[Stat.HitValue] = value;
    }

    public virtual int evdValue
    {
        get => m_stats[Stat.EvdValue];
        set => m_stats[Stat.EvdValue] = value;
    }

    public virtual int crtRate
    {
        get => m_stats[Stat.CrtRate];
        set => m_stats[Stat.CrtRate] = value;
    }

    public virtual int beCrtRedRate
    {
        get => m_stats[Stat.BeCrtRedRate];
        set => m_stats[Stat.BeCrtRedRate] = value;
    }

    public virtual int crtDmgRate
    {
        get => m_stats[Stat.CrtDmgRate];
        set => m_stats[Stat.CrtDmgRate] = value;
    }

    public virtual int beCrtDmgRedRate
    {
        get => m_stats[Stat.BeCrtDmgRedRate];
        set => m_stats[Stat.BeCrtDmgRedRate] = value;
    }

    public virtual int hpRec
    {
        get => m_stats[Stat.HpRec];
        set => m_stats[Stat.HpRec] = value;
    }

    public virtual int healPowerRec
    {
        get => m_stats[Stat.HealPowerRec];
        set => m_stats[Stat.HealPowerRec] = value;
    }

    public virtual int hitHPRec
    {
        get => m_stats[Stat.HitHPRec];
        set => m_stats[Stat.HitHPRec] = value;
    }

    public virtual int killHPRec
    {
        get => m_stats[Stat.KillHPRec];
        set => m_stats[Stat.KillHPRec] = value;
    }

    public virtual int mpRec
    {
        get => m_stats[Stat.MpRec];
        set => m_stats[Stat.MpRec] = value;
    }

    public virtual int hitMPRec
    {
        get => m_stats[Stat.HitMPRec];
        set => m_stats[Stat.HitMPRec] = value;
    }

    public virtual int killMPRec
    {
        get => m_stats[Stat.KillMPRec];
        set => m_stats[Stat.KillMPRec] = value;
    }

    public virtual int castSpdPct
    {
        get => m_stats[Stat.CastSpdPct];
        set => m_stats[Stat.CastSpdPct] = value;
    }

    public virtual int cdRedPCt
    {
        get => m_stats[Stat.CDRedPct];
        set => m_stats[Stat.CDRedPct] = value;
    }

    public virtual int dmgAddPct
    {
        get => m_stats[Stat.DmgAddPct];
        set => m_stats[Stat.DmgAddPct] = value;
    }

    public virtual int dmgRedPct
    {
        get => m_stats[Stat.DmgRedPct];
        set => m_stats[Stat.DmgRedPct] = value;
    }

    public virtual int phyDmgPct
    {
        get => m_stats[Stat.PhyDmgPct];
        set => m_stats[Stat.PhyDmgPct] = value;
    }

    public virtual int fireDmgPct
    {
        get => m_stats[Stat.FireDmgPct];
        set => m_stats[Stat.FireDmgPct] = value;
    }

    public virtual int iceDmgPct
    {
        get => m_stats[Stat.IceDmgPct];
        set => m_stats[Stat.IceDmgPct] = value;
    }

    public virtual int thunderDmgPct
    {
        get => m_stats[Stat.ThunderDmgPct];
        set => m_stats[Stat.ThunderDmgPct] = value;
    }

    public virtual int chaosDmgPct
    {
        get => m_stats[Stat.ChaosDmgPct];
        set => m_stats[Stat.ChaosDmgPct] = value;
    }

    public virtual int burnEffectPct
    {
        get => m_stats[Stat.BurnEffectPct];
        set => m_stats[Stat.BurnEffectPct] = value;
    }

    public virtual int frozenEffectPct
    {
        get => m_stats[Stat.FrozenEffectPct];
        set => m_stats[Stat.FrozenEffectPct] = value;
    }

    public virtual int stunEffectPct
    {
        get => m_stats[Stat.StunEffectPct];
        set => m_stats[Stat.StunEffectPct] = value;
    }

    public virtual int sealEffectPct
    {
        get => m_stats[Stat.SealEffectPct];
        set => m_stats[Stat.SealEffectPct] = value;
    }

    public virtual int phyDmgRedPct
    {
        get => m_stats[Stat.PhyDmgRedPct];
        set => m_stats[Stat.PhyDmgRedPct] = value;
    }

    public virtual int fireDmgRedPct
    {
        get => m_stats[Stat.FireDmgRedPct];
        set => m_stats[Stat.FireDmgRedPct] = value;
    }

    public virtual int iceDmgRedPct
    {
        get => m_stats[Stat.IceDmgRedPct];
        set => m_stats[Stat.IceDmgRedPct] = value;
    }

    public virtual int thunderDmgRedPct
    {
        get => m_stats[Stat.ThunderDmgRedPct];
        set => m_stats[Stat.ThunderDmgRedPct] = value;
    }

    public virtual int chaosDmgRedPct
    {
        get => m_stats[Stat.ChaosDmgRedPct];
        set => m_stats[Stat.ChaosDmgRedPct] = value;
    }

    public virtual int burnEffectRedPct
    {
        get => m_stats[Stat.BurnEffectRedPct];
        set => m_stats[Stat.BurnEffectRedPct] = value;
    }

    public virtual int frozenEffectRedPct
    {
        get => m_stats[Stat.FrozenEffectRedPct];
        set => m_stats[Stat.FrozenEffectRedPct] = value;
    }

    public virtual int stunEffectRedPct
    {
        get => m_stats[Stat.StunEffectRedPct];
        set => m_stats[Stat.StunEffectRedPct] = value;
    }

    public virtual int sealEffectRedPct
    {
        get => m_stats[Stat.SealEffectRedPct];
        set => m_stats[Stat.SealEffectRedPct] = value;
    }
}
