namespace GameLogic.Server;

// The bag as stores for the client. The caller owns them.
public partial class ServerBagManager
{
    /// <summary>The number of items, and what each item's store begins with.</summary>
    public VarStore ToStore() => Write<ServerItemInfo>([.. m_equips, .. m_skillItems, .. m_propsList], static item => item.ToMiniStore());

    /// <summary>The assist skills that can be inlaid into a place of a main skill, with all that sit in the skill: only from here they come out again.</summary>
    public VarStore GetAssistSkillItem(long mainSkillUId, int place)
    {
        ServerMainSkillItem? mainSkill = GetSkillItem(mainSkillUId) as ServerMainSkillItem;
        return ToStore(item => item is ServerAssistSkillItem { isKnown: true } assist && mainSkill is not null
            && (assist.mainSkillUid == mainSkillUId || (assist.locatType == LocatType.Bag && mainSkill.CompareTag(assist.assistskillInfo.effectTag, place))));
    }

    public VarStore GetAllSkillItem(SkillItemType skillItemType) => ToStore(item => item.skillType == skillItemType);

    private VarStore ToStore(Predicate<ServerSkillItemBase> isWanted) => Write(m_skillItems.FindAll(isWanted), static item => item.ToStore());

    /// <summary>Writes the number of items and each item's store, without the items that are hidden from the player.</summary>
    private VarStore Write<T>(List<T> items, Func<T, VarStore> toStore) where T : ServerItemInfo
    {
        items.RemoveAll(item => m_pending.Contains(item.uniqueId));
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
