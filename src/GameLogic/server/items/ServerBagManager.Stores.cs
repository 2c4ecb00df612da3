namespace GameLogic.Server;

// The bag as stores for the client. The caller owns them.
public partial class ServerBagManager
{
    /// <summary>The number of items, and what each item's store begins with.</summary>
    public VarStore ToStore()
    {
        VarStore store = VarStore.CreateVarStore().AddInt(Count);
        Append(store, m_equips, static item => item.ToMiniStore());
        Append(store, m_skillItems, static item => item.ToMiniStore());
        Append(store, m_propsList, static item => item.ToMiniStore());
        return store;
    }

    /// <summary>The assist skills that can be inlaid into a place of a main skill, with all that sit in the skill: only from here they come out again.</summary>
    public VarStore GetAssistSkillItem(long mainSkillUId, int place)
    {
        ServerMainSkillItem? mainSkill = GetSkillItem(mainSkillUId) as ServerMainSkillItem;
        return ToStore(item => item is ServerAssistSkillItem { isKnown: true } assist && mainSkill is not null
            && (assist.mainSkillUid == mainSkillUId || (assist.locatType == LocatType.Bag && mainSkill.CompareTag(assist.assistskillInfo.effectTag, place))));
    }

    public VarStore GetAllSkillItem(SkillItemType skillItemType) => ToStore(item => item.skillType == skillItemType);

    private VarStore ToStore(Predicate<ServerSkillItemBase> isWanted)
    {
        List<ServerSkillItemBase> items = m_skillItems.FindAll(isWanted);
        VarStore store = VarStore.CreateVarStore().AddInt(items.Count);
        Append(store, items, static item => item.ToStore());
        return store;
    }

    private static void Append<T>(VarStore store, List<T> items, Func<T, VarStore> toStore)
    {
        foreach (T item in items)
        {
            VarStore part = toStore(item);
            store.Append(part);
            part.Destroy();
        }
    }
}
