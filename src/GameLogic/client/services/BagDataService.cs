using GameLogic.Server;

namespace GameLogic.Client;

/// <summary>The items in the player's bag, all of them and by their kinds. The lists change with each answer; readers leave them as they are.</summary>
public class BagDataService : PlayerDataService
{
    private readonly List<CItem> m_cItems = [];
    private readonly List<CItem> m_equipItems = [];
    private readonly List<CItem> m_skillItems = [];
    private readonly List<CItem> m_propsItems = [];

    /// <summary>What the hero has picked up and the game server has not put into the bag yet.</summary>
    private readonly HashSet<long> m_pickedItems = [];

    /// <summary>How many places are taken, also by items that the player no longer sees or does not see yet.</summary>
    public int takenPlaces => m_cItems.Count + m_pickedItems.Count;

    /// <summary>Whether nothing more can be picked up.</summary>
    public bool isFull => takenPlaces >= API.Config!.bagItemMax;

    public List<CItem> GetItems() => m_cItems;

    public List<CItem> GetEquipItem() => m_equipItems;

    /// <summary>Main skills and assist skills.</summary>
    public List<CItem> GetSkillItem() => m_skillItems;

    public List<CItem> GetPropsItems() => m_propsItems;

    /// <summary>Keeps a place for an item that the hero has picked up, until it comes or the game server refuses it.</summary>
    public void Expect(long uniqueId)
    {
        m_pickedItems.Add(uniqueId);
        CheckOverLimitMax();
    }

    public void Add(CItem item)
    {
        m_pickedItems.Remove(item.uniqueId);
        m_cItems.Add(item);
        ListOf(item)?.Add(item);
    }

    public void Remove(CItem item)
    {
        m_cItems.Remove(item);
        ListOf(item)?.Remove(item);
    }

    /// <summary>Says whether more can be picked up.</summary>
    public void CheckOverLimitMax() => DropItemManager.Ins.SetBagCountState(isFull);

    protected override void Listen()
    {
        On(NetEventId.SERVER_CLIENT_QUEST_BAG_DATA, OnRecivedBagDataHandler);
        On(NetEventId.SERVER_CLIENT_QUEST_BAG_ADD_DATA_SINGLE, OnRecivedAddDataBagHandler);
        // The replaced item has been worn until now, so it is new in the bag.
        On(NetEventId.SERVER_CLIENT_QUEST_BAG_INSTEAD_DATA_SINGLE, OnRecivedAddDataBagHandler);
        On(NetEventId.SERVER_CLIENT_QUEST_BAG_REMOVE_DATA_SINGLE, OnRecivedRemoveDataBagHandler);
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_QUEST_BAG_DATA, null);
    }

    protected override void Clear()
    {
        ClearItems();
        m_pickedItems.Clear();
    }

    private void ClearItems()
    {
        m_cItems.Clear();
        m_equipItems.Clear();
        m_skillItems.Clear();
        m_propsItems.Clear();
    }

    private void OnRecivedBagDataHandler(VarStore varStore)
    {
        ClearItems();
        for (int left = varStore.GetInt(); left > 0; left--)
        {
            Add(Read(varStore));
        }
        m_cItems.ForEach(GuidanceManager.Ins.CheckAddBag);
        OnChanged();
    }

    private void OnRecivedAddDataBagHandler(VarStore varStore)
    {
        Add(Read(varStore));
        OnChanged();
    }

    private void OnRecivedRemoveDataBagHandler(VarStore varStore)
    {
        CItem left = Read(varStore);
        m_pickedItems.Remove(left.uniqueId);
        if (m_cItems.Find(item => item.uniqueId == left.uniqueId) is { } known)
        {
            Remove(known);
        }
        GuidanceManager.Ins.CheckRemoveBag(left);
        OnChanged();
    }

    private void OnChanged()
    {
        CheckOverLimitMax();
        API.GameEvent.Send(GameEventId.BAG_DATA_REFREASH, null);
    }

    private static CItem Read(VarStore varStore)
    {
        CItem item = new();
        item.ReadStore(varStore);
        return item;
    }

    private List<CItem>? ListOf(CItem item) => item.itemType switch
    {
        ItemType.Equip => m_equipItems,
        ItemType.MainSkill or ItemType.AssistSkill => m_skillItems,
        ItemType.Props => m_propsItems,
        _ => null,
    };
}
