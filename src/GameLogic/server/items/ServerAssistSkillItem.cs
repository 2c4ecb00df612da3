using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>A skill that changes the main skill into which it is inlaid, each in its own measure.</summary>
public class ServerAssistSkillItem : ServerSkillItemBase
{
    /// <summary>What it changes in the main skill's parameters, which only the client applies.</summary>
    private readonly List<ServerSkillCorrInfo> m_serverSkillCorrInfos = [];

    public ServerAssistSkillItem()
    {
    }

    /// <summary>Where it is inlaid is saved on this device; what the record says of that is ignored.</summary>
    public ServerAssistSkillItem(ProtoAssistSkillItem record) : base(record.UniqueId, record.ItemId, record.LocatType)
    {
        mainSkillUid = ServerAssistManager.Ins.GetMainSkillUid(uniqueId);
        index = ServerAssistManager.Ins.GetIndex(uniqueId);
        m_serverSkillCorrInfos.AddRange(record.SkillCorrInfos.Select(static correction => new ServerSkillCorrInfo(correction)));
        if (record.DynamicBuffInfo is { } modifier)
        {
            dynamicBuffInfo = new ServerSkillAssistRandomBuff(modifier);
        }
    }

    public override ItemType itemType => ItemType.AssistSkill;

    public override SkillItemType skillType => isKnown ? (SkillItemType)skillitemInfo.itemType : SkillItemType.Assists;

    /// <summary>Which skills it fits and what it gives them; an empty row when the table has none.</summary>
    public AssistSkillInfo assistskillInfo { get; private set; } = new();

    /// <summary>What it changes in the main skill's numbers.</summary>
    public ServerSkillAssistRandomBuff dynamicBuffInfo { get; private set; } = new();

    /// <summary>The main skill in which it sits; 0 for none.</summary>
    public long mainSkillUid { get; private set; }

    /// <summary>Its place there; -1 for none.</summary>
    public int index { get; private set; } = -1;

    public override bool Create(string skillItemId)
    {
        itemId = skillItemId;
        if (!Load() || API.Serializer.GetSerializer<SkillBuffSerializer>()!.GetSkillBuff(skillitemInfo.skillBuff) is not { } buff)
        {
            return false;
        }
        dynamicBuffInfo = new ServerSkillAssistRandomBuff(buff);
        m_serverSkillCorrInfos.AddRange(assistskillInfo.skillValue.values.Select(static correction => new ServerSkillCorrInfo(correction)));
        return true;
    }

    /// <summary>Notes and saves where it sits.</summary>
    public void SetMainSkill(long mainSkillUid, int slot)
    {
        this.mainSkillUid = mainSkillUid;
        index = slot;
        ServerAssistManager.Ins.Set(uniqueId, mainSkillUid, slot);
    }

    public void ClearMainSkill()
    {
        ServerAssistManager.Ins.Remove(uniqueId);
        mainSkillUid = 0;
        index = -1;
    }

    public override VarStore ToStore()
    {
        VarStore store = ToMiniStore();
        ToChildStore(store);
        return store;
    }

    /// <summary>Appends what a main skill's store has of it. The location stands before the table id here.</summary>
    public void ToChildStore(VarStore store)
    {
        store.AddEnum(itemType).AddInt64(uniqueId).AddEnum(locatType).AddString(itemId).AddInt(m_serverSkillCorrInfos.Count);
        foreach (ServerSkillCorrInfo correction in m_serverSkillCorrInfos)
        {
            correction.WriteStore(store);
        }
        dynamicBuffInfo.WriteStore(store);
    }

    protected override bool FindSkill(SkillitemInfo info)
    {
        if (API.Serializer.GetSerializer<AssistSkillSerializer>()!.GetAssistSkill(info.skillID) is not { } skill)
        {
            LogUtils.Warning("ServerAssistSkillItem::Load failed , itemId = ", itemId, " skillId = ", info.skillID);
            return false;
        }
        assistskillInfo = skill;
        return true;
    }
}
