using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>
/// A skill that can sit in a slot, with the assist skills that are inlaid into it. It tells the slot about them at once;
/// both events carry the assist skill.
/// </summary>
public class ServerMainSkillItem : ServerSkillItemBase
{
    public const int ASSIST_MAX = 4;

    /// <summary>An assist skill was inlaid. The one that it replaced has left without an event of its own.</summary>
    public static readonly int MAIN_SKILL_ADD_ASSIST_SKILL = StringHash.Of("main_skill_add_assist_skill");

    public static readonly int MAIN_SKILL_REMOVE_ASSIST_SKILL = StringHash.Of("main_skill_remove_assist_skill");

    private readonly ServerAssistSkillItem?[] m_assistSkillItems = new ServerAssistSkillItem?[ASSIST_MAX];
    private readonly EventDispatcher m_eventDispatcher = new();

    /// <summary>The skill's own tags, then those that its assist skills give it. One may stand here several times.</summary>
    private readonly List<string> m_tags = [];

    public ServerMainSkillItem()
    {
    }

    public ServerMainSkillItem(ProtoMainSkillItem record) : base(record.UniqueId, record.ItemId, record.LocatType)
    {
    }

    public override ItemType itemType => ItemType.MainSkill;

    public override SkillItemType skillType => isKnown ? (SkillItemType)skillitemInfo.itemType : SkillItemType.Main;

    /// <summary>What the skill does; an empty row when the table has none.</summary>
    public SkillInfo skillInfo { get; private set; } = new();

    public bool hasAssist => Array.Exists(m_assistSkillItems, static assist => assist is not null);

    public override bool Create(string skillItemId)
    {
        itemId = skillItemId;
        return Load();
    }

    /// <summary>The assist skill at the place, if there is one.</summary>
    public bool TryGetAssistSkill(int slot, [NotNullWhen(true)] out ServerAssistSkillItem? assist)
    {
        assist = IsPlace(slot) ? m_assistSkillItems[slot] : null;
        return assist is not null;
    }

    /// <param name="freed">A place whose assist skill is about to leave, so the tags that it gives do not count.</param>
    public bool CompareTag(string tag, int freed = -1)
    {
        string[] leaving = TryGetAssistSkill(freed, out ServerAssistSkillItem? assist) ? assist.assistskillInfo.skillTag : [];
        return m_tags.Count(own => own == tag) > leaving.Count(own => own == tag);
    }

    /// <summary>Inlays an assist skill, which must sit nowhere else. False when there is no such place.</summary>
    /// <param name="previous">What it replaces. The caller puts that back into the bag.</param>
    public bool AddAssist(ServerAssistSkillItem assist, int slot, out ServerAssistSkillItem? previous)
    {
        if (TryGetAssistSkill(slot, out previous))
        {
            Release(previous);
        }
        else if (!IsPlace(slot))
        {
            return false;
        }
        assist.SetMainSkill(uniqueId, slot);
        m_assistSkillItems[slot] = assist;
        m_tags.AddRange(assist.assistskillInfo.skillTag);
        m_eventDispatcher.DispatchEvent(MAIN_SKILL_ADD_ASSIST_SKILL, VarStore.CreateVarStore().AddObject(assist));
        return true;
    }

    /// <summary>Takes an assist skill out; false when it does not sit here.</summary>
    public bool RemoveAssist(long assistUid)
    {
        int slot = Array.FindIndex(m_assistSkillItems, assist => assist?.uniqueId == assistUid);
        if (!TryGetAssistSkill(slot, out ServerAssistSkillItem? assist))
        {
            return false;
        }
        m_assistSkillItems[slot] = null;
        Release(assist);
        m_eventDispatcher.DispatchEvent(MAIN_SKILL_REMOVE_ASSIST_SKILL, VarStore.CreateVarStore().AddObject(assist));
        return true;
    }

    public void AddEventListener(int type, OnBubbleEventHandler function) => m_eventDispatcher.AddEventListener(type, function);

    public void RemoveEventListener(int type, OnBubbleEventHandler function) => m_eventDispatcher.RemoveEventListener(type, function);

    public override VarStore ToStore()
    {
        VarStore store = ToMiniStore().AddInt(m_assistSkillItems.Count(static assist => assist is not null));
        for (int slot = 0; slot < ASSIST_MAX; slot++)
        {
            if (m_assistSkillItems[slot] is { } assist)
            {
                assist.ToChildStore(store.AddByte((byte)slot));
            }
        }
        store.AddInt(m_tags.Count);
        foreach (string tag in m_tags)
        {
            store.AddString(tag);
        }
        return store;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"skillItemId = {itemId} skillId = {skillInfo.skillID} uniqueId = {uniqueId}");

    protected override bool FindSkill(SkillitemInfo info)
    {
        if (API.Serializer.GetSerializer<SkillSerializer>()!.GetSkllInfo(info.skillID) is not { } skill)
        {
            LogUtils.Warning("ServerMainSkillItem::Load failed ,not found skillInfo , itemId = ", itemId, " skillId = ", info.skillID);
            return false;
        }
        skillInfo = skill;
        m_tags.AddRange(skill.skillTag);
        return true;
    }

    private static bool IsPlace(int slot) => (uint)slot < ASSIST_MAX;

    private void Release(ServerAssistSkillItem assist)
    {
        foreach (string tag in assist.assistskillInfo.skillTag)
        {
            m_tags.Remove(tag);
        }
        assist.ClearMainSkill();
    }
}
