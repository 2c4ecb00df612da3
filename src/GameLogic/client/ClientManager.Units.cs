using System.Numerics;

namespace GameLogic.Client;

// Units that come and go, and changes of their numbers.
public partial class ClientManager
{
    private void OnReciveCreaterRoleHandler(VarStore varStore)
    {
        PlayerProp prop = ObjectPoolEx<PlayerProp>.Get();
        prop.ReadVarStore(varStore.GetStore()!);
        DynamicProp dynamicProp = ObjectPoolEx<DynamicProp>.Get();
        dynamicProp.ReadVarStore(varStore.GetStore()!);
        UsedSkillGroup skillGroup = ObjectPoolEx<UsedSkillGroup>.Get().Init(GameDefine.PLAYER_SKILL_MAX_LENG);
        skillGroup.ReadVarStore(varStore.GetStore()!);
        UnitManager.Ins.CreatePlayer(prop, dynamicProp, skillGroup);
        API.GameEvent.Send(GameEventId.CREATE_PLAYER, null);
    }

    private void OnCreateMonsterHandler(VarStore varStore)
    {
        Vector3 position = varStore.GetVector3();
        int level = varStore.GetInt();
        UnitManager.Ins.CreateMonster(varStore.GetStore()!, varStore.GetStore()!, varStore.GetStore()!, position, level);
    }

    private void OnCreatePartnerHandler(VarStore varStore)
    {
        Vector3 position = varStore.GetVector3();
        UnitManager.Ins.CreatePartner(varStore.GetStore()!, varStore.GetStore()!, varStore.GetStore()!, position);
    }

    private void OnUnitDeadHandler(VarStore varStore) => TryEnd(varStore.GetString());

    /// <summary>With the hero the whole fight ends. His figure stays: he may come back to life.</summary>
    private void OnUnitPlayerDeadHandler(VarStore varStore)
    {
        if (TryEnd(varStore.GetString()))
        {
            UnitManager.Ins.Clear(false);
        }
    }

    private static bool TryEnd(string unitId)
    {
        if (!TryGetUnit(unitId, out DynamicUnit? unit))
        {
            return false;
        }
        unit.isDead = true;
        UnitManager.Ins.Remove(unit);
        return true;
    }

    private void OnReciveUnitPropChangeHandler(VarStore varStore)
    {
        if (TryGetUnit(varStore.GetString(), out DynamicUnit? unit))
        {
            unit.PropRefresh(varStore);
        }
    }

    private void OnPropReduceHpHandler(VarStore varStore)
    {
        if (TryGetUnit(varStore.GetString(), out DynamicUnit? unit))
        {
            unit.OnPropReduceHpHandler(varStore.GetInt(), isSkill: true, varStore.GetInt(), varStore.GetInt());
        }
    }

    private void OnPropAddHpHandler(VarStore varStore)
    {
        if (TryGetUnit(varStore.GetString(), out DynamicUnit? unit))
        {
            unit.OnPropRestoreHpHandler(varStore.GetInt(), varStore.GetInt());
        }
    }

    private void OnPropReduceMpHandler(VarStore varStore)
    {
        if (TryGetUnit(varStore.GetString(), out DynamicUnit? unit))
        {
            unit.OnPropReduceMpHandler(varStore.GetInt(), varStore.GetInt());
        }
    }

    private void OnPropAddMpHandler(VarStore varStore)
    {
        if (TryGetUnit(varStore.GetString(), out DynamicUnit? unit))
        {
            unit.OnPropRestoreMpHandler(varStore.GetInt(), varStore.GetInt());
        }
    }

    private void OnPropLevelUpHandler(VarStore varStore)
    {
        if (TryGetUnit(varStore.GetString(), out DynamicUnit? unit) && unit is Player player)
        {
            player.LevelUp();
        }
        API.GameEvent.Send(GameEventId.PLAYER_PROP_LEVEL_UP, VarStore.CreateVarStore().AddInt(varStore.GetInt()));
    }
}
