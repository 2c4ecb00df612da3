using Google.Protobuf;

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

    /// <summary>Items that the player has sold or used up, until the game server has answered. They are hidden from him, so he cannot ask twice.</summary>
    private readonly HashSet<long> m_pending = [];

    /// <summary>All skills that the player owns.</summary>
    internal IReadOnlyList<ServerSkillItemBase> skillItems => m_skillItems;

    public virtual void OnInit()
    {
    }

    public void Reset()
    {
        ServerPropsUseCreateEquipRule.Reset();
        m_equips.Clear();
        m_skillItems.Clear();
        m_propsList.Clear();
        m_pending.Clear();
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

    /// <summary>Sends a request that costs the player these items. Null when there is no reply, or when another request for one of them is pending.</summary>
    internal async Task<T?> Spend<T>(IMessage request, params long[] items) where T : class, IMessage
    {
        if (m_pending.Overlaps(items))
        {
            return null;
        }
        m_pending.UnionWith(items);
        ServerManager.Ins.RefreshBagDataToClient();
        T? reply = await ServerManager.Ins.Ask<T>(request);
        m_pending.ExceptWith(items);
        // The game server removes items before it replies. Those that are still here were refused and appear again.
        if (Array.Exists(items, item => GetItemInfo(item) is not null))
        {
            ServerManager.Ins.RefreshBagDataToClient();
        }
        return reply;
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
