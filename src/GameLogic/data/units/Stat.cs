namespace GameLogic.Data;

/// <summary>A unit's numbers, in the order in which the server inside the game sends them and the client reads them.</summary>
public enum Stat
{
    Level,
    Exp,
    HpValue,
    MaxHpValue,
    MpValue,
    MaxMpValue,

    /// <summary>World units a second.</summary>
    SpeedValue,

    AttackValue,
    DefenseValue,

    /// <summary>The time between two attacks: in hundredths of a second for the hero, in seconds for all others.</summary>
    AttackSpdValue,

    AttackRangeValue,
    SightValue,
    HitValue,
    EvdValue,
    CrtRate,
    BeCrtRedRate,
    CrtDmgRate,
    BeCrtDmgRedRate,
    HpRec,
    HealPowerRec,
    HitHPRec,
    KillHPRec,
    MpRec,
    HitMPRec,
    KillMPRec,

    /// <summary>A row of RadiusType.</summary>
    AttackRangeType,

    CastSpdPct,
    CDRedPct,
    DmgAddPct,
    DmgRedPct,
    PhyDmgPct,
    FireDmgPct,
    IceDmgPct,
    ThunderDmgPct,
    ChaosDmgPct,
    BurnEffectPct,
    FrozenEffectPct,
    StunEffectPct,
    SealEffectPct,
    PhyDmgRedPct,
    FireDmgRedPct,
    IceDmgRedPct,
    ThunderDmgRedPct,
    ChaosDmgRedPct,
    BurnEffectRedPct,
    FrozenEffectRedPct,
    StunEffectRedPct,
    SealEffectRedPct,
}
