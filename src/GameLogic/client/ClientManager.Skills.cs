namespace GameLogic.Client;

// What is in the slots for skills. Some answers begin with whether the request has succeeded; the others are never refused.
public partial class ClientManager
{
    private void OnUseSkillHandler(VarStore varStore)
    {
        if (varStore.GetBool() && TryGetUnitOrWarn(varStore.GetString(), out DynamicUnit? unit))
        {
            UsedSkill skill = unit.skillGroup.CreateCSkill(varStore.GetStore()!);
            unit.skillGroup.Add(skill);
            API.GameEvent.Send(GameEventId.SKILL_INFO_ADD, VarStore.CreateVarStore().AddObject(skill));
        }
    }

    private void OnUnUseSkillHandler(VarStore varStore)
    {
        if (varStore.GetBool() && TryGetUnitOrWarn(varStore.GetString(), out DynamicUnit? unit))
        {
            long mainSkillUid = varStore.GetInt64();
            unit.skillGroup.Remove(mainSkillUid);
            API.GameEvent.Send(GameEventId.SKILL_INFO_REMOVE, VarStore.CreateVarStore().AddInt64(mainSkillUid).AddInt(varStore.GetInt()));
        }
    }

    private void OnSwapSkillInfoHandler(VarStore varStore)
    {
        if (TryGetUnit(varStore.GetString(), out DynamicUnit? unit))
        {
            int x = varStore.GetInt();
            VarStore? storeX = varStore.GetStore();
            int y = varStore.GetInt();
            unit.skillGroup.SwapSkill(x, storeX, y, varStore.GetStore());
            API.GameEvent.Send(GameEventId.SKILL_INFO_SWAP, VarStore.CreateVarStore().AddInt(x).AddInt(y));
        }
    }

    private void OnUpdateSkillCoolTimeHandler(VarStore varStore)
    {
        if (varStore.GetBool() && TryGetUnitOrWarn(varStore.GetString(), out DynamicUnit? unit) && unit.skillGroup.GetSkill(varStore.GetInt64()) is { } skill)
        {
            // The slot's number is not needed.
            varStore.GetInt();
            skill.UpdateCoolTime(varStore.GetFloat());
            API.GameEvent.Send(GameEventId.SKILL_INFO_UPDATE, VarStore.CreateVarStore().AddObject(skill));
        }
    }

    private void OnUpdateUsedSkillInfoHandler(VarStore varStore)
    {
        if (TryGetUnitOrWarn(varStore.GetString(), out DynamicUnit? unit))
        {
            unit.skillGroup.ReadVarStore(varStore.GetStore()!);
            API.GameEvent.Send(GameEventId.SKILL_PROP_UPDATE_ALL, null);
        }
    }

    private void OnUpdateUsedSkillSingleHandler(VarStore varStore)
    {
        if (TryGetUnitOrWarn(varStore.GetString(), out DynamicUnit? unit))
        {
            unit.skillGroup.ReadSingleVarStore(varStore.GetInt64(), varStore.GetStore()!);
            API.GameEvent.Send(GameEventId.SKILL_PROP_UPDATE_ALL, null);
        }
    }
}
