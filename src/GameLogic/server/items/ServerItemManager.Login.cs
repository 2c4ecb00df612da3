using GameLogic.Client.Messages;

namespace GameLogic.Server;

// Where the player's items go when he comes into the game.
public partial class ServerItemManager
{
    /// <summary>Items whose saved location does not fit them. <see cref="Settle"/> puts them into the bag.</summary>
    private readonly List<ServerItemInfo> m_unplaced = [];

    /// <summary>Makes all that the player owns and puts it where he had it: into the bag, on himself, into his main skills.</summary>
    public void Load(G2C_GetUserInfo userInfo)
    {
        // Before the items are made: assist skills read their places in the constructor.
        ServerLocatManager.Ins.Load(userInfo.UniqueId);
        ServerAssistManager.Ins.Load(userInfo.UniqueId);
        m_unplaced.Clear();
        Dictionary<long, ServerItemInfo> items = [];
        foreach (ServerItemInfo item in userInfo.Items.Select(CreateProps)
            .Concat<ServerItemInfo>(userInfo.Equips.Select(CreateEquip))
            .Concat(userInfo.AssistSkills.Select(CreateAssistSkill))
            .Concat(userInfo.MainSkills.Select(CreateMainSkill)))
        {
            ServerLocatManager.Ins.SetTemp(item, ServerLocatManager.Ins.Get(item.uniqueId));
            items.Add(item.uniqueId, item);
        }
        foreach (ServerItemInfo item in items.Values)
        {
            Place(item);
        }
        foreach (ServerAssistSkillItem assist in items.Values.OfType<ServerAssistSkillItem>().Where(static assist => assist.locatType == LocatType.Use))
        {
            if (ServerBagManager.Ins.GetSkillItem(assist.mainSkillUid) is ServerMainSkillItem { isKnown: true } main)
            {
                main.AddAssist(assist, assist.index, out _);
            }
        }
    }

    /// <summary>
    /// Brings the locations into line with what the slots, the main skills and the worn equipment really hold: that is in use,
    /// everything else lies in the bag. The three files in which a player's things are saved may be of different ages.
    /// </summary>
    public void Settle(ServerUsedSkillGroup slots)
    {
        foreach (ServerSkillItemBase item in ServerBagManager.Ins.skillItems)
        {
            ServerLocatManager.Ins.Set(item, IsHeld(item) ? LocatType.Use : LocatType.Bag);
        }
        m_unplaced.ForEach(ServerBagManager.Ins.AddToBag);
        m_unplaced.Clear();

        bool IsHeld(ServerSkillItemBase item)
        {
            if (item is not ServerAssistSkillItem assist)
            {
                return slots.Get(item.uniqueId) is not null;
            }
            if (ServerBagManager.Ins.GetSkillItem(assist.mainSkillUid) is ServerMainSkillItem main && main.TryGetAssistSkill(assist.index, out ServerAssistSkillItem? held) && held == assist)
            {
                return true;
            }
            assist.ClearMainSkill();
            return false;
        }
    }

    private void Place(ServerItemInfo item)
    {
        if (item.locatType == LocatType.Bag || !item.isKnown)
        {
            ServerBagManager.Ins.AddToBag(item);
        }
        else if (item.locatType != LocatType.Use || !TryUse(item))
        {
            m_unplaced.Add(item);
            if (item.locatType is not (LocatType.Use or LocatType.HiddenProps))
            {
                LogUtils.Warning("ServerItemManager::Load Failed , Item = ", item.itemId, " LocatType = ", item.locatType.ToString());
            }
        }
    }

    private static bool TryUse(ServerItemInfo item) => item switch
    {
        ServerEquip equip => ServerEquipManager.Ins.Add(equip),
        ServerSkillItemBase skill => ServerBagManager.Ins.AddSkillItem(skill),
        _ => false,
    };
}
