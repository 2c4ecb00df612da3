namespace GameLogic.Server;

/// <summary>
/// The player's bag: equipment that he does not wear, all his skills, also those in use, and his props. Items come and go only
/// when the game server says so.
/// </summary>
public partial class ServerBagManager : Singler<ServerBagManager>, ISingler
{
    private readonly List<ServerEquip> m_equips = [];
    private readonly List<ServerSkillItemBase> m_skillItems = [];
    private readonly List<ServerPropsInfo> m_propsList = [];

    /// <summary>All skills that the player owns.</summary>
    internal IReadOnlyList<ServerSkillItemBase> skillItems => m_skillItems;

    private int Count => m_equips.Count + m_skillItems.Count + m_propsList.Count;

    public virtual void OnInit()
    {
    }

    public void Reset()
    {
        ServerPropsUseCreateEquipRule.Reset();
        m_equips.Clear();
        m_skillItems.Clear();
        m_propsList.Clear();
    }

    public ServerItemInfo? GetItemInfo(long uniqueId) => GetEquip(uniqueId) ?? GetProps(uniqueId) ?? (ServerItemInfo?)GetSkillItem(uniqueId);

    public ServerItemInfo? GetItemInfo(long uniqueId, ItemType itemType) => itemType switch
    {
        ItemType.Equip => GetEquip(uniqueId),
        ItemType.Props => GetProps(uniqueId),
        ItemType.MainSkill or ItemType.AssistSkill => GetSkillItem(uniqueId),
        _ => null,
    };

    public ServerEquip? GetEquip(long uniqueId) => m_equips.Find(item => item.uniqueId == uniqueId);

    public ServerPropsInfo? GetProps(long uniqueId) => m_propsList.Find(item => item.uniqueId == uniqueId);

    public ServerSkillItemBase? GetSkillItem(long uniqueId) => m_skillItems.Find(item => item.uniqueId == uniqueId);

    /// <summary>Puts the item into the bag, unless it is there.</summary>
    public void AddToBag(ServerItemInfo item)
    {
        bool isNew = item switch
        {
            ServerPropsInfo props => Add(m_propsList, props),
            ServerEquip equip => Add(m_equips, equip),
            _ => AddSkillItem((ServerSkillItemBase)item),
        };
        if (isNew)
        {
            ServerLocatManager.Ins.Set(item, LocatType.Bag);
        }
    }

    /// <summary>Lists a skill that is in use; false when it is listed already.</summary>
    public bool AddSkillItem(ServerSkillItemBase skill) => Add(m_skillItems, skill);

    /// <summary>Takes the item out to be used.</summary>
    public void RemoveFromBag(ServerItemInfo item)
    {
        if (Remove(item))
        {
            ServerLocatManager.Ins.Set(item, LocatType.OutBag);
        }
    }

    /// <summary>Removes an item that the player no longer owns. Any object with its unique id will do.</summary>
    public void DestroyFromBag(ServerItemInfo item)
    {
        if (Remove(item))
        {
            ServerLocatManager.Ins.Remove(item);
            ServerAssistManager.Ins.Remove(item.uniqueId);
        }
    }

    private static bool Add<T>(List<T> list, T item)
    {
        if (list.Contains(item))
        {
            return false;
        }
        list.Add(item);
        return true;
    }

    private bool Remove(ServerItemInfo item) => item switch
    {
        ServerPropsInfo props => m_propsList.Remove(props),
        ServerEquip equip => m_equips.Remove(equip),
        _ => m_skillItems.Remove((ServerSkillItemBase)item),
    };
}
