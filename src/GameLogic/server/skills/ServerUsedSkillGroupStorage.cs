using System.Runtime.Serialization;

namespace GameLogic.Server;

/// <summary>The player's slots, which are saved. The last one is never restored: its item is not in the bag.</summary>
public class ServerUsedSkillGroupStorage : ServerUsedSkillGroup, IStorage
{
    public const int SKILL_MAX = 5;

    /// <summary>The slot of the normal attack.</summary>
    public const int NORMAL_ATTACK = SKILL_MAX - 1;

    private const string FILENAME = "skillList";

    /// <summary>What the worn equipment changes in all slots.</summary>
    private readonly Dictionary<ServerEquip, ServerSkillEquipBuff> m_equipsSkillBuffs = [];

    private bool m_isDirty;

    public ServerUsedSkillGroupStorage()
    {
    }

    /// <summary>The slots get their skills from <see cref="Restore"/> only: loading the file may still fail.</summary>
    protected ServerUsedSkillGroupStorage(SerializationInfo info, StreamingContext context)
    {
        Init(SKILL_MAX);
        SerializeUtils.DeserializeArray(FILENAME, info, ref skillList);
    }

    public virtual string storagePath { get; set; } = "";

    public override void Init(int skillMax)
    {
        base.Init(skillMax);
        m_equipsSkillBuffs.Clear();
    }

    /// <summary>Fills the slots as they were saved. Those whose skill the bag has no more stay empty.</summary>
    public void Restore()
    {
        ServerUsedSkill?[] saved = [.. skillList];
        Array.Clear(skillList);
        for (int i = 0; i < saved.Length; i++)
        {
            if (saved[i] is { } slot && ServerBagManager.Ins.GetSkillItem(slot.mainSkillUid) is ServerMainSkillItem { isKnown: true } item)
            {
                Add(item, i, slot.userSetTime, out _);
            }
        }
    }

    /// <summary>Ends all cooldowns and takes off what the equipment changes, which its owner then adds anew.</summary>
    public override void Reset()
    {
        foreach (ServerSkillEquipBuff buff in m_equipsSkillBuffs.Values)
        {
            RemoveFromAll(buff);
        }
        m_equipsSkillBuffs.Clear();
        base.Reset();
    }

    public override bool Add(ServerMainSkillItem mainSkillItem, int index, float userTime, out ServerUsedSkill usedSkill)
    {
        base.Add(mainSkillItem, index, userTime, out usedSkill);
        usedSkill.AddEventListener(ServerUsedSkill.USED_SKILL_PROP_UPDATE, OnUsedSkillPropUpdateHandler);
        foreach (ServerSkillEquipBuff buff in m_equipsSkillBuffs.Values)
        {
            usedSkill.AddSkillBuff(buff);
        }
        usedSkill.Refresh();
        SetDataDirty();
        return true;
    }

    public override bool UpdateTime(long mainSkillUid, float userTime) => Changed(base.UpdateTime(mainSkillUid, userTime));

    public override ServerUsedSkill? Remove(long mainSkillUid)
    {
        ServerUsedSkill? usedSkill = base.Remove(mainSkillUid);
        Changed(usedSkill is not null);
        return usedSkill;
    }

    public override void Swap(int a, int b)
    {
        base.Swap(a, b);
        SetDataDirty();
    }

    /// <summary>Gives all slots what a piece of equipment changes in them, drawn anew. When all are empty, skills that come later do not get it either.</summary>
    public void AddEquip(ServerEquip equip)
    {
        if (API.Serializer.GetSerializer<SkillBuffSerializer>()!.GetSkillBuff(equip.info.skillBuff) is not { } info)
        {
            return;
        }
        RemoveEquip(equip);
        ServerSkillEquipBuff buff = new(info);
        if (Changed(AddToAll(buff)))
        {
            m_equipsSkillBuffs.Add(equip, buff);
        }
    }

    public bool RemoveEquip(ServerEquip equip) => m_equipsSkillBuffs.Remove(equip, out ServerSkillEquipBuff? buff) && Changed(RemoveFromAll(buff));

    /// <summary>Reads all modifiers again after the unit's numbers have changed.</summary>
    public void RefreshFixedSkillBuff()
    {
        foreach (ServerUsedSkill? usedSkill in skillList)
        {
            usedSkill?.RereshSkillBuff();
            usedSkill?.Refresh();
        }
    }

    public override void Clear()
    {
        base.Clear();
        m_equipsSkillBuffs.Clear();
    }

    public virtual void SetDataDirty()
    {
        m_isDirty = true;
        SaveManager.Ins.Add(this);
    }

    public virtual bool GetIsDataDirty() => m_isDirty;

    public virtual void ResetDataDirty() => m_isDirty = false;

    public virtual void GetObjectData(SerializationInfo info, StreamingContext context) => SerializeUtils.SerializerArray(FILENAME, info, skillList);

    private bool Changed(bool isChanged)
    {
        if (isChanged)
        {
            SetDataDirty();
        }
        return isChanged;
    }

    private void OnUsedSkillPropUpdateHandler(VarStore varStore)
    {
        if (varStore.GetObject() is ServerUsedSkill usedSkill)
        {
            SingleUsedSkillPropTask task = TaskManager.Create<SingleUsedSkillPropTask>(usedSkill.mainSkillUid);
            task.usedSkill = usedSkill;
            task.Start();
        }
    }
}
