/*
 * Holds the bonus numbers of one unit in a single table keyed by Bonus and offers them as
 * read-only properties. ReadVarStore fills the table from a store, and Recycle zeroes a stretch of
 * it for the next user. Nothing here raises an event after a change: DynamicUnit.PropRefresh reads
 * the UnitProp record first, then this one, and only then dispatches PROP_REFRESH, so its
 * listeners find both up to date.
 */
namespace GameLogic.Combat;

/// <summary>What buffs and equipment add to a unit's numbers. The server inside the game has counted it in already; here it is only shown.</summary>
public class DynamicProp : EventDispatcher, IPool
{
    /// <summary>
    /// The properties below keep no copies, so a number that a caller has stored goes stale with
    /// the next ReadVarStore and must be read again.
    /// </summary>
    private readonly Numbers<Bonus> m_bonuses = new();

    /// <summary>
    /// Each property from here to sealEffectRedPct looks up the Bonus member of its own name at
    /// every call. A wrong key would still compile and quietly show another bonus.
    /// </summary>
    public int hpAdd => m_bonuses[Bonus.HPAdd];
    public int mpAdd => m_bonuses[Bonus.MPAdd];
    public int atkAdd => m_bonuses[Bonus.AtkAdd];
    public int defAdd => m_bonuses[Bonus.DefAdd];
    public int hitAdd => m_bonuses[Bonus.HitAdd];
    public int evdAdd => m_bonuses[Bonus.EvdAdd];
    public int spdAdd => m_bonuses[Bonus.SpdAdd];
    public int crtPct => m_bonuses[Bonus.CrtPct];
    public int crtDmgPct => m_bonuses[Bonus.CrtDmgPct];
    public int hpRecAdd => m_bonuses[Bonus.HPRecAdd];
    public int hitRecHPAdd => m_bonuses[Bonus.HitRecHPAdd];
    public int killRecHPAdd => m_bonuses[Bonus.KillRecHPAdd];
    public int mpRecAdd => m_bonuses[Bonus.MPRecAdd];
    public int hitRecMPAdd => m_bonuses[Bonus.HitRecMPAdd];
    public int killRecMPAdd => m_bonuses[Bonus.KillRecMPAdd];
    public int atkRadiusAdd => m_bonuses[Bonus.AtkRadiusAdd];
    public int hpPct => m_bonuses[Bonus.HPPct];
    public int mpPct => m_bonuses[Bonus.MPPct];
    public int atkPct => m_bonuses[Bonus.AtkPct];
    public int atkSpdAdd => m_bonuses[Bonus.AtkSpdAdd];
    public int defPct => m_bonuses[Bonus.DefPct];
    public int evdPct => m_bonuses[Bonus.EvdPct];
    public int spdPct => m_bonuses[Bonus.SpdPct];
    public int beCrtRedPct => m_bonuses[Bonus.BeCrtRedPct];
    public int hitPct => m_bonuses[Bonus.HitPct];
    public int beCrtDmgRedPct => m_bonuses[Bonus.BeCrtDmgRedPct];
    public int hpRecPct => m_bonuses[Bonus.HPRecPct];
    public int mpRecPct => m_bonuses[Bonus.MPRecPct];
    public int healPowerPct => m_bonuses[Bonus.HealPowerPct];
    public int castSpdPct => m_bonuses[Bonus.CastSpdPct];
    public int dmgAddPct => m_bonuses[Bonus.DmgAddPct];
    public int dmgRedPct => m_bonuses[Bonus.DmgRedPct];
    public int cdRedPct => m_bonuses[Bonus.CDRedPct];
    public int phyDmgPct => m_bonuses[Bonus.PhyDmgPct];
    public int fireDmgPct => m_bonuses[Bonus.FireDmgPct];
    public int iceDmgPct => m_bonuses[Bonus.IceDmgPct];
    public int thunderDmgPct => m_bonuses[Bonus.ThunderDmgPct];
    public int ChaosDmgPct => m_bonuses[Bonus.ChaosDmgPct];
    public int burnEffectPct => m_bonuses[Bonus.BurnEffectPct];
    public int frozenEffectPct => m_bonuses[Bonus.FrozenEffectPct];
    public int stunEffectPct => m_bonuses[Bonus.StunEffectPct];
    public int sealEffectPct => m_bonuses[Bonus.SealEffectPct];
    public int phyDmgRedPct => m_bonuses[Bonus.PhyDmgRedPct];
    public int fireDmgRedPct => m_bonuses[Bonus.FireDmgRedPct];
    public int iceDmgRedPct => m_bonuses[Bonus.IceDmgRedPct];
    public int thunderDmgRedPct => m_bonuses[Bonus.ThunderDmgRedPct];
    public int chaosDmgRedPct => m_bonuses[Bonus.ChaosDmgRedPct];
    public int burnEffectRedPct => m_bonuses[Bonus.BurnEffectRedPct];
    public int frozenEffectRedPct => m_bonuses[Bonus.FrozenEffectRedPct];
    public int stunEffectRedPct => m_bonuses[Bonus.StunEffectRedPct];
    public int sealEffectRedPct => m_bonuses[Bonus.SealEffectRedPct];

    /// <summary>Takes over the record from the store's cursor on.</summary>
    public virtual void ReadVarStore(VarStore varStore) => m_bonuses.ReadFrom(varStore);

    /// <summary>Keeps the listeners, unlike other dispatchers.</summary>
    public override void Destroy()
    {
    }

    public virtual void Instance()
    {
    }

    public virtual void Allocate()
    {
    }

    /// <summary>
    /// Walks Bonus by number with both ends included, so the order in which the enum declares its
    /// members decides what is zeroed. A member moved out of the stretch from HPAdd to MPRecAdd
    /// would keep its old number until ReadVarStore runs.
    /// </summary>
    public virtual void Recycle()
    {
        // The next record overwrites the others.
        for (Bonus bonus = Bonus.HPAdd; bonus <= Bonus.MPRecAdd; bonus++)
        {
            m_bonuses[bonus] = 0;
        }
    }
}
