namespace GameLogic.Server;

// The bag as stores for the client. The caller owns them.
public partial class ServerBagManager
{
    /// <summary>The number of items, and what each item's store begins with. Items that are hidden from the player still take their places.</summary>
    public VarStore ToStore() => Write<ServerItemInfo>([.. m_equips, .. m_skillItems, .. m_propsList], item => m_pending.Contains(item.uniqueId) ? Hide(item.uniqueId) : item.ToMiniStore());

    /// <summary>What an item's store begins with when the client may know nothing but its id.</summary>
    internal static VarStore Hide(long uniqueId) => VarStore.CreateVarStore().AddEnum(ItemType.None).AddInt64(uniqueId).AddString("").AddEnum(LocatType.None);

    /// <summary>The assist skills that can be inlaid into a place of a main skill, with all that sit in the skill: only from here they come out again.</summary>
    public VarStore GetAssistSkillItem(long mainSkillUId, int place)
    {
        ServerMainSkillItem? mainSkill = GetSkillItem(mainSkillUId) as ServerMainSkillItem;
        return ToStore(item => item is ServerAssistSkillItem { isKnown: true } assist && mainSkill is not null
            && (assist.mainSkillUid == mainSkillUId || (assist.locatType == LocatType.Bag && mainSkill.CompareTag(assist.assistskillInfo.effectTag, place))));
    }

    public VarStore GetAllSkillItem(SkillItemType skillItemType) => ToStore(item => item.skillType == skillItemType);

    private VarStore ToStore(Predicate<ServerSkillItemBase> isWanted) => Write(m_skillItems.FindAll(item => isWanted(item) && !m_pending.Contains(item.uniqueId)), static item => item.ToStore());

    /// <summary>Writes the number of items and each item's store.</summary>
    private static VarStore Write<T>(List<T> items, Func<T, VarStore> toStore) where T : ServerItemInfo
    {
        VarStore store = VarStore.CreateVarStore().AddInt(items.Count);
        foreach (T item in items)
        {
            VarStore part = toStore(item);
            store.Append(part);
            part.Destroy();
        }
        return store;
    }
}
