namespace GameLogic.Server;

// What the player changes in his slots. A request that does not fit what he has changes nothing and gets no answer.
public partial class ServerSkillManager
{
    private const int SLOT_IN_USE = 1001;

    /// <summary>Puts a main skill into an empty slot: string unit, int64 item, string not used, int slot.</summary>
    public void AddSkill(VarStore varStore)
    {
        string unitUid = varStore.GetString();
        long mainSkillUid = varStore.GetInt64();
        varStore.GetString();
        int index = varStore.GetInt();
        if (GetSkillLogic(unitUid) is not { } skillLogic || (uint)index >= (uint)skillLogic.skillGroup.count)
        {
            return;
        }
        if (skillLogic.ContainIndex(index))
        {
            ServerManager.Ins.SendSystemError(SLOT_IN_USE);
        }
        else if (GetMainSkill(mainSkillUid) is { isKnown: true } item && skillLogic.Get(mainSkillUid) is null)
        {
            skillLogic.AddSkill(item, index, 0f, out ServerUsedSkill usedSkill);
            ServerLocatManager.Ins.Set(item, LocatType.Use);
            AnswerAdded(unitUid, usedSkill);
            // The client's bag says of each skill whether it is in use.
            ServerManager.Ins.RefreshBagDataToClient();
        }
    }

    /// <summary>Takes a main skill out of its slot: string unit, int64 item.</summary>
    public void RemoveSkill(VarStore varStore)
    {
        string unitUid = varStore.GetString();
        RemoveSkill(unitUid, varStore.GetInt64());
    }

    /// <summary>Exchanges what two slots hold: string unit, int slot, int64 its item, int other slot, int64 its item.</summary>
    public void SwapSkill(VarStore varStore)
    {
        string unitUid = varStore.GetString();
        int indexA = varStore.GetInt();
        long uidA = varStore.GetInt64();
        int indexB = varStore.GetInt();
        long uidB = varStore.GetInt64();
        if (GetSkillLogic(unitUid) is { } skillLogic && skillLogic.SwapSkill(indexA, uidA, indexB, uidB))
        {
            ServerLocatManager.Ins.Set(GetMainSkill(uidA), LocatType.Use);
            ServerLocatManager.Ins.Set(GetMainSkill(uidB), LocatType.Use);
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_SWAP_SKILL_INFO, VarStore.CreateVarStore()
                .AddString(unitUid)
                .AddInt(indexB)
                .AddStore(skillLogic.skillGroup.GetByIndex(indexA)?.ToStore())
                .AddInt(indexA)
                .AddStore(skillLogic.skillGroup.GetByIndex(indexB)?.ToStore()));
        }
    }

    /// <summary>Sets how long the player wants between two automatic casts: string unit, int64 item, int not used, float seconds.</summary>
    public bool UpdateSkillCoolTime(VarStore varStore)
    {
        string unitUid = varStore.GetString();
        long mainSkillUid = varStore.GetInt64();
        varStore.GetInt();
        float userTime = varStore.GetFloat();
        if (GetSkillLogic(unitUid) is not { } skillLogic || !skillLogic.UpdateTime(mainSkillUid, userTime))
        {
            return false;
        }
        ServerUsedSkill usedSkill = skillLogic.Get(mainSkillUid)!;
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_UPDATE_SKILL_COOLTIME_INFO, VarStore.CreateVarStore()
            .AddBool(true)
            .AddString(unitUid)
            .AddInt64(mainSkillUid)
            .AddInt(usedSkill.index)
            .AddFloat(usedSkill.actualCoolTime));
        return true;
    }

    /// <summary>Inlays an assist skill into a main skill: string unit, int64 assist item, string not used, int place, int64 main item.</summary>
    public void MosaicSkill(VarStore varStore)
    {
        string unitUid = varStore.GetString();
        long assistUid = varStore.GetInt64();
        varStore.GetString();
        int place = varStore.GetInt();
        if (GetSkillLogic(unitUid) is null
            || GetAssistSkill(assistUid) is not { isKnown: true, mainSkillUid: 0 } assist
            || GetMainSkill(varStore.GetInt64()) is not { isKnown: true } main)
        {
            return;
        }
        if (!main.CompareTag(assist.assistskillInfo.effectTag, place))
        {
            LogUtils.Warning("ServerSkillManager::MosaicSkill failed , MainSkillId = ", main.skillInfo.skillID, " AssistSkillId = ", assist.assistskillInfo.skillID);
        }
        else if (main.AddAssist(assist, place, out ServerAssistSkillItem? previous))
        {
            ServerLocatManager.Ins.Set(previous, LocatType.Bag);
            ServerLocatManager.Ins.Set(assist, LocatType.Use);
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_MOSAIC_SKILL, main.ToStore());
            ServerManager.Ins.RefreshBagDataToClient();
        }
    }

    /// <summary>Takes an assist skill out of a main skill: string unit, int64 assist item, string and int not used, int64 main item.</summary>
    public void DismantleSkill(VarStore varStore)
    {
        string unitUid = varStore.GetString();
        long assistUid = varStore.GetInt64();
        varStore.GetString();
        varStore.GetInt();
        if (GetSkillLogic(unitUid) is null || GetAssistSkill(assistUid) is not { } assist || GetMainSkill(varStore.GetInt64()) is not { } main)
        {
            return;
        }
        if (!DismantleSkill(main, assist))
        {
            LogUtils.Warning("ServerBagManager::DismantleSkill remove failed , ", varStore.ToString());
        }
    }

    /// <summary>Ends whatever the player uses a skill for: it leaves its slot or its main skill, and its assist skills leave it.</summary>
    public void TakeOut(ServerSkillItemBase skill)
    {
        if (skill is ServerAssistSkillItem inlaid)
        {
            if (GetMainSkill(inlaid.mainSkillUid) is { } holder)
            {
                DismantleSkill(holder, inlaid);
            }
            return;
        }
        if (ServerUnitManager.Ins.playerProp is { } player)
        {
            RemoveSkill(player.uniqueId, skill.uniqueId);
        }
        ServerMainSkillItem main = (ServerMainSkillItem)skill;
        for (int place = 0; place < ServerMainSkillItem.ASSIST_MAX; place++)
        {
            if (main.TryGetAssistSkill(place, out ServerAssistSkillItem? assist))
            {
                DismantleSkill(main, assist);
            }
        }
    }

    /// <summary>Gives the player the attack of a weapon that he puts on. Other pieces change nothing.</summary>
    public void WearEquip(ServerEquip equip) => SetNormalAttack(equip, equip.info.normalSkill);

    /// <summary>Gives the player the attack without a weapon when he takes one off.</summary>
    public void TakeOffEquip(ServerEquip equip) => SetNormalAttack(equip, API.Config!.equip_default_skill);

    private static ServerMainSkillItem? GetMainSkill(long uniqueId) => ServerBagManager.Ins.GetItemInfo(uniqueId, ItemType.MainSkill) as ServerMainSkillItem;

    private static ServerAssistSkillItem? GetAssistSkill(long uniqueId) => ServerBagManager.Ins.GetItemInfo(uniqueId, ItemType.AssistSkill) as ServerAssistSkillItem;

    private void RemoveSkill(string unitUid, long mainSkillUid)
    {
        if (GetSkillLogic(unitUid) is { } skillLogic && skillLogic.RemoveSkill(mainSkillUid, out ServerUsedSkill? usedSkill))
        {
            ServerLocatManager.Ins.Set(GetMainSkill(mainSkillUid), LocatType.Bag);
            API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_UN_USE_SKILL_INFO, VarStore.CreateVarStore()
                .AddBool(true)
                .AddString(unitUid)
                .AddInt64(mainSkillUid)
                .AddInt(usedSkill.index));
            ServerManager.Ins.RefreshBagDataToClient();
        }
    }

    private static bool DismantleSkill(ServerMainSkillItem main, ServerAssistSkillItem assist)
    {
        if (!main.RemoveAssist(assist.uniqueId))
        {
            return false;
        }
        ServerLocatManager.Ins.Set(assist, LocatType.Bag);
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_DISMANTLE_SKILL, main.ToStore());
        ServerManager.Ins.RefreshBagDataToClient();
        return true;
    }

    private static void AnswerAdded(string unitUid, ServerUsedSkill usedSkill) =>
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_USE_SKILL_INFO, VarStore.CreateVarStore().AddBool(true).AddString(unitUid).AddStore(usedSkill.ToStore()));

    private void SetNormalAttack(ServerEquip equip, string skillItemId)
    {
        if (equip is { isKnown: true, equipType: EquipType.Weapon }
            && ServerUnitManager.Ins.playerProp is { } player
            && GetSkillLogic(player.uniqueId) is { } skillLogic
            && ServerItemManager.Ins.CreateHiddenSkillItem(skillItemId) is { } item)
        {
            skillLogic.AddSkill(item, ServerUsedSkillGroupStorage.NORMAL_ATTACK, 0f, out ServerUsedSkill usedSkill);
            AnswerAdded(player.uniqueId, usedSkill);
        }
    }
}
