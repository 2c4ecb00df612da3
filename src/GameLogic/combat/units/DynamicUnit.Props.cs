namespace GameLogic.Combat;

public partial class DynamicUnit
{
    /// <summary>Raises the event for a hit. One that took no health has an event only when it missed.</summary>
    /// <param name="type">One of <see cref="AtkType"/>.</param>
    public virtual void OnPropReduceHpHandler(int type, bool isSkill, int reduceHp, int surplusHp)
    {
        if (type != (int)AtkType.Miss && reduceHp < 1)
        {
            return;
        }
        unitProp.hpValue = surplusHp;
        DispatchEvent(UnitProp.PROP_REDUCE_HP, VarStore.CreateVarStore().AddInt(type).AddBool(isSkill).AddInt(reduceHp).AddInt(surplusHp));
    }

    public virtual void OnPropRestoreHpHandler(int restoreHp, int totalHp)
    {
        if (restoreHp == 0)
        {
            return;
        }
        unitProp.hpValue = totalHp;
        DispatchEvent(UnitProp.PROP_ADD_HP, VarStore.CreateVarStore().AddInt(restoreHp).AddInt(totalHp));
    }

    public virtual void OnPropReduceMpHandler(int reduceMp, int surplusMp)
    {
        unitProp.mpValue = surplusMp;
        DispatchEvent(UnitProp.PROP_REDUCE_MP, VarStore.CreateVarStore().AddInt(reduceMp).AddInt(surplusMp));
    }

    /// <param name="reduceMp">What the unit has gained.</param>
    public virtual void OnPropRestoreMpHandler(int reduceMp, int totalMp)
    {
        unitProp.mpValue = totalMp;
        DispatchEvent(UnitProp.PROP_ADD_MP, VarStore.CreateVarStore().AddInt(reduceMp).AddInt(totalMp));
    }

    // Nothing here calls these; scripts may.

    public virtual void OnPropInvincibleTriggerHandler(VarStore varStore)
    {
    }

    public virtual void OnPropBlockDmgTriggerHandler(VarStore varStore)
    {
    }

    public virtual void OnPropUnDeadTriggerHandler(VarStore varStore)
    {
    }

    /// <summary>Takes over both records, which follow at the store's cursor.</summary>
    public virtual void PropRefresh(VarStore varStore)
    {
        unitProp.ReadVarStore(varStore.GetStore()!);
        cdynamicProp.ReadVarStore(varStore.GetStore()!);
        DispatchEvent(UnitProp.PROP_REFRESH, null);
    }
}
