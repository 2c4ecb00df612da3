using System.Runtime.CompilerServices;
using System.Runtime.Serialization;

namespace GameLogic.Server;

/// <summary>The skill in one slot: its numbers and its cooldown. Two are the same when they hold the same item.</summary>
public class ServerUsedSkill : EventDispatcher, ISerializable
{
    /// <summary>An assist skill came into the skill or left it; carries the used skill.</summary>
    public static readonly int USED_SKILL_PROP_UPDATE = StringHash.Of("Used_Skill_Prop_Update");

    private const float IDLE = -1f;

    private readonly ServerSkillProp m_serverSkillProp = new();

    /// <summary>The modifiers of the assist skills, by their places in the main skill.</summary>
    private readonly ServerBuffInfoBase?[] m_assistBuffs = new ServerBuffInfoBase?[ServerMainSkillItem.ASSIST_MAX];

    private ServerMainSkillItem? m_serverMainSkillItem;
    private long m_mainSkillUid;

    public ServerUsedSkill()
    {
    }

    /// <summary>Reads only what <see cref="ServerUsedSkillGroupStorage.Restore"/> needs to fill the slot again.</summary>
    protected ServerUsedSkill(SerializationInfo info, StreamingContext context)
    {
        userSetTime = info.GetSingle("userSetTime");
        m_mainSkillUid = info.GetInt64("mainSkillUid");
    }

    /// <summary>The slot's number, from 0.</summary>
    public int index { get; set; }

    public string skillId { get; private set; } = "";

    /// <summary>Seconds between two automatic casts: the skill's own cooldown, or what the player wants when that is longer.</summary>
    public float actualCoolTime { get; private set; }

    /// <summary>How many seconds the player wants between two automatic casts.</summary>
    public float userSetTime { get; set; }

    /// <summary>The skill's own cooldown in seconds.</summary>
    public float configCoolTime { get; private set; }

    /// <summary>When the cooldown began, on the clock of <see cref="Time.Real"/>.</summary>
    public float startTime { get; private set; }

    /// <summary>Whether the player may cast the skill by hand: its own cooldown is over, though his longer interval may not be.</summary>
    public bool manual { get; private set; }

    /// <summary>What is left of the <see cref="actualCoolTime"/>; -1 without a cooldown.</summary>
    public float runningTime { get; private set; } = IDLE;

    public bool active => runningTime > 0f;

    /// <summary>The id of the item; 0 without one.</summary>
    public long mainSkillUid => m_mainSkillUid;

    public ServerSkillProp serverSkillProp => m_serverSkillProp;

    public SkillInfo skillInfo => m_serverMainSkillItem!.skillInfo;

    /// <summary>Takes an item whose table rows are there.</summary>
    public void Init(ServerMainSkillItem mainSkillItem)
    {
        m_serverMainSkillItem = mainSkillItem;
        m_mainSkillUid = mainSkillItem.uniqueId;
        skillId = skillInfo.skillID;
        m_serverSkillProp.Init(skillInfo);
        mainSkillItem.AddEventListener(ServerMainSkillItem.MAIN_SKILL_ADD_ASSIST_SKILL, OnAssistSkillHandler);
        mainSkillItem.AddEventListener(ServerMainSkillItem.MAIN_SKILL_REMOVE_ASSIST_SKILL, OnAssistSkillHandler);
        InitSkillBuff(mainSkillItem);
    }

    /// <summary>Takes over the modifiers of the assist skills that the item has now; false when nothing has changed.</summary>
    public bool InitSkillBuff(ServerMainSkillItem mainSkillItem)
    {
        bool isChanged = false;
        // First all that left, since an assist skill may have changed its place.
        for (int i = 0; i < m_assistBuffs.Length; i++)
        {
            if (m_assistBuffs[i] is { } buff && buff != BuffAt(mainSkillItem, i))
            {
                isChanged |= RemoveSkillBuff(buff);
                m_assistBuffs[i] = null;
            }
        }
        for (int i = 0; i < m_assistBuffs.Length; i++)
        {
            if (m_assistBuffs[i] is null && BuffAt(mainSkillItem, i) is { } buff)
            {
                isChanged |= AddSkillBuff(buff);
                m_assistBuffs[i] = buff;
            }
        }
        return isChanged;
    }

    /// <summary>False when the skill has the modifier already. <see cref="Refresh"/> follows.</summary>
    public bool AddSkillBuff(ServerBuffInfoBase buff) => m_serverSkillProp.AddSkillBuff(buff);

    /// <summary>False when the skill does not have the modifier. <see cref="Refresh"/> follows.</summary>
    public bool RemoveSkillBuff(ServerBuffInfoBase buff) => m_serverSkillProp.RemoveSkillBuff(buff);

    public void ClearSkillBuff() => m_serverSkillProp.ClearSkillBuff();

    /// <summary>Reads all modifiers again, whose values may have changed. <see cref="Refresh"/> follows.</summary>
    public void RereshSkillBuff() => m_serverSkillProp.RefreshSkillBuff();

    /// <summary>Takes over the cooldown that the modifiers make.</summary>
    public void Refresh()
    {
        configCoolTime = m_serverSkillProp.coolDown;
        actualCoolTime = Math.Max(configCoolTime, userSetTime);
    }

    public void StartCountdown()
    {
        startTime = (float)Time.Real;
        runningTime = actualCoolTime;
        manual = false;
    }

    public void Update(float elapsed) => runningTime = actualCoolTime - elapsed;

    public void StopCountdown()
    {
        manual = true;
        runningTime = IDLE;
    }

    public void Manual() => manual = true;

    public void Reset() => StopCountdown();

    /// <summary>Takes over the cooldown of another one. Only automatic casts wait for it: <see cref="manual"/> stays as it is.</summary>
    public void Copy(ServerUsedSkill other)
    {
        startTime = other.startTime;
        runningTime = other.runningTime;
    }

    /// <summary>The slot as the client reads it; the caller owns the store.</summary>
    public VarStore ToStore()
    {
        VarStore store = CreateStore(index, skillId, actualCoolTime, startTime, runningTime, manual, configCoolTime, m_serverSkillProp.ToStore(), m_serverMainSkillItem is not null);
        if (m_serverMainSkillItem is not null)
        {
            VarStore item = m_serverMainSkillItem.ToStore();
            store.Append(item);
            item.Destroy();
        }
        return store;
    }

    public static VarStore CreateStore(int index, string skillId, float actualCoolTime, float startTime, float runningTime, bool manual, float configCoolTime, VarStore skillProp, bool hasItem) =>
        VarStore.CreateVarStore()
            .AddInt(index)
            .AddString(skillId)
            .AddFloat(actualCoolTime)
            .AddFloat(startTime)
            .AddFloat(runningTime)
            .AddBool(manual)
            .AddFloat(configCoolTime)
            .AddStore(skillProp)
            .AddBool(hasItem);

    /// <summary>An empty slot as the client reads it.</summary>
    public static VarStore GetDefaultStore(int index) => CreateStore(index, "", IDLE, IDLE, IDLE, false, IDLE, ServerSkillProp.GetDefaultStore(), false);

    public void GetObjectData(SerializationInfo info, StreamingContext context)
    {
        info.AddValue("index", index);
        info.AddValue("skillId", skillId);
        info.AddValue("userSetTime", userSetTime);
        info.AddValue("actualCoolTime", actualCoolTime);
        info.AddValue("startTime", startTime);
        info.AddValue("configCoolTime", configCoolTime);
        info.AddValue("mainSkillUid", m_mainSkillUid);
    }

    /// <summary>Lets go of the item.</summary>
    public override void Destroy()
    {
        m_serverMainSkillItem?.RemoveEventListener(ServerMainSkillItem.MAIN_SKILL_ADD_ASSIST_SKILL, OnAssistSkillHandler);
        m_serverMainSkillItem?.RemoveEventListener(ServerMainSkillItem.MAIN_SKILL_REMOVE_ASSIST_SKILL, OnAssistSkillHandler);
        base.Destroy();
    }

    public override bool Equals(object? obj) =>
        obj is ServerUsedSkill { m_serverMainSkillItem: { } other } && m_serverMainSkillItem is { } item && item.uniqueId == other.uniqueId;

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public override string ToString() => $"index = {index} skillId = {skillId}mainSkillUid = {m_mainSkillUid}";

    private static ServerBuffInfoBase? BuffAt(ServerMainSkillItem mainSkillItem, int place) =>
        mainSkillItem.TryGetAssistSkill(place, out ServerAssistSkillItem? assist) ? assist.dynamicBuffInfo : null;

    private void OnAssistSkillHandler(VarStore varStore)
    {
        if (InitSkillBuff(m_serverMainSkillItem!))
        {
            Refresh();
        }
        DispatchEvent(USED_SKILL_PROP_UPDATE, VarStore.CreateVarStore().AddObject(this));
    }
}
