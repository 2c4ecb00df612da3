using GameLogic.Client;
using GameLogic.Data;
using GameLogic.Server;

namespace Velmora.Bench;

/// <summary>How much a player makes of what he finds.</summary>
internal enum Care
{
    /// <summary>Neither opens gifts nor buys anything, and keeps the first piece of equipment that he finds for each place.</summary>
    Plain,

    /// <summary>Keeps the first piece, too, and buys no other.</summary>
    Worn,

    /// <summary>Uses everything.</summary>
    Full,
}

/// <summary>
/// What a player does between two fights, by simple rules and through the requests that the screens send: he wears what is better,
/// fills his slots with the dearest skills, inlays whatever fits, sells the rest and buys what improves him.
/// </summary>
internal sealed class Habits(Playthrough game, Care care)
{
    /// <summary>The slots that the player fills; behind them is the normal attack.</summary>
    private const int Slots = ServerUsedSkillGroupStorage.NORMAL_ATTACK;

    private readonly bool _wearsNew = care == Care.Full;

    private static ServerPlayerProp Hero => Playthrough.Hero;

    private static ServerSkillLogic Skills => ServerSkillManager.Ins.GetSkillLogic(Hero.uniqueId)!;

    private static IEnumerable<ServerEquip> Equipment => Bag<ServerEquip>(static bag => bag.GetEquipItem());

    private static IEnumerable<ServerMainSkillItem> MainSkills => Bag<ServerMainSkillItem>(static bag => bag.GetSkillItem());

    private static IEnumerable<ServerAssistSkillItem> AssistSkills => Bag<ServerAssistSkillItem>(static bag => bag.GetSkillItem());

    /// <summary>The best piece that the hero wears.</summary>
    public static ServerEquip? BestPiece => Hero.equips.Values.MaxBy(static piece => piece.info.rank);

    /// <summary>Whether a walk to the shops is worth its while.</summary>
    public bool CanBuy => Wishes().Exists(static wish => wish.Price <= Hero.gold);

    /// <summary>Puts everything that he has found to use. Any place will do for it, but he has to be alive.</summary>
    public void Tidy()
    {
        if (care > Care.Plain)
        {
            OpenGifts();
        }
        Wear();
        FillSlots();
        Inlay();
        Sell();
    }

    /// <summary>Buys whatever improves him, the greatest improvement first. Shops are in the town.</summary>
    public void Shop()
    {
        while (Wishes().Where(static wish => wish.Price <= Hero.gold).OrderByDescending(static wish => wish.Gain).FirstOrDefault() is { Price: > 0 } wish)
        {
            long gold = Hero.gold;
            Ask(wish.Request, VarStore.CreateVarStore().AddInt(wish.Offer));
            if (Hero.gold == gold)
            {
                break;
            }
            Tidy();
        }
    }

    /// <summary>What the shops have that would improve him, whether he can pay for it or not.</summary>
    public List<(NetEventId Request, int Offer, int Price, float Gain)> Wishes()
    {
        List<(NetEventId, int, int, float)> wishes = [];
        if (care == Care.Plain)
        {
            return wishes;
        }
        EquipStoreSerializer equipment = API.Serializer.GetSerializer<EquipStoreSerializer>()!;
        foreach (EquipStoreInfo offer in _wearsNew ? equipment.GetSingleStoreInfo().Concat(equipment.GetSuitStoreInfo()) : [])
        {
            float gain = offer.equipID.Sum(static id => GainOf(API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(id)!));
            if (gain > 0)
            {
                wishes.Add((NetEventId.CLIENT_SERVER_STORE_BUY_EQUIP, offer.iD, offer.price, gain / offer.equipID.Length));
            }
        }
        SItemStoreSerializer skills = API.Serializer.GetSerializer<SItemStoreSerializer>()!;
        int cheapest = MainSkills.Where(IsUsed).Select(static skill => skill.skillitemInfo.sellPrice).DefaultIfEmpty().Min();
        bool hasRoom = MainSkills.Count(IsUsed) < Slots;
        foreach (SItemStoreInfo offer in skills.GetMainStoreInfos())
        {
            if (!MainSkills.Any(skill => skill.itemId == offer.skillItemID) && (hasRoom || PriceOf(offer.skillItemID) > cheapest))
            {
                wishes.Add((NetEventId.CLIENT_SERVER_STORE_BUY_SITEM, offer.id, offer.price, hasRoom ? 100f : 1f));
            }
        }
        foreach (SItemStoreInfo offer in skills.GetAssistStoreInfos())
        {
            string tag = API.Serializer.GetSerializer<AssistSkillSerializer>()!.GetAssistSkill(API.Serializer.GetSerializer<SkillItemSerializer>()!.GetSkillItem(offer.skillItemID)!.skillID)!.effectTag;
            if (MainSkills.Any(skill => IsUsed(skill) && skill.CompareTag(tag) && FindPlace(skill, offer.skillItemID) >= 0))
            {
                wishes.Add((NetEventId.CLIENT_SERVER_STORE_BUY_SITEM, offer.id, offer.price, 2f));
            }
        }
        return wishes;
    }

    /// <summary>How much better the hero gets by a piece of this kind; 0 when he cannot wear it.</summary>
    private static float GainOf(EquipmentInfo row) => row.level > Hero.level ? 0f
        : Math.Max(0f, Hero.equips.TryGetValue((EquipType)row.equipType, out ServerEquip? worn) ? row.rank - worn.info.rank : row.rank);

    private static int PriceOf(string skillItem) => API.Serializer.GetSerializer<SkillItemSerializer>()!.GetSkillItem(skillItem)!.sellPrice;

    private static bool IsUsed(ServerMainSkillItem skill) => Skills.Get(skill.uniqueId) is not null;

    /// <summary>The items of the player's bag, as the server inside the game knows them.</summary>
    private static T[] Bag<T>(Func<BagDataService, List<CItem>> list) where T : ServerItemInfo =>
        [.. list(API.DataService.bagData!).Select(static item => ServerBagManager.Ins.GetItemInfo(item.uniqueId)).OfType<T>().Where(static item => item.isKnown)];

    /// <summary>Where an assist skill can be inlaid; -1 when all places are taken, or one has such a skill already.</summary>
    private static int FindPlace(ServerMainSkillItem skill, string assistItem)
    {
        int place = -1;
        for (int i = ServerMainSkillItem.ASSIST_MAX - 1; i >= 0; i--)
        {
            if (!skill.TryGetAssistSkill(i, out ServerAssistSkillItem? inlaid))
            {
                place = i;
            }
            else if (inlaid.itemId == assistItem)
            {
                return -1;
            }
        }
        return place;
    }

    private void OpenGifts()
    {
        if (Hero.passGateGift > 0)
        {
            Ask(NetEventId.CLIENT_SERVER_REQUEST_GATE_GIFT, VarStore.CreateVarStore());
        }
        foreach (ServerPropsInfo casket in Bag<ServerPropsInfo>(static bag => bag.GetPropsItems()).Where(static props => props.propsInfo.useType == 0).ToArray())
        {
            Ask(NetEventId.CLIENT_SERVER_USE_ITEM, VarStore.CreateVarStore().AddInt((int)ItemType.Props).AddInt64(casket.uniqueId));
            Ask(NetEventId.CLIENT_SERVER_ACCEPT_CREATE_EQUIP, VarStore.CreateVarStore());
        }
    }

    private void Wear()
    {
        foreach (IGrouping<EquipType, ServerEquip> kind in Equipment.Where(static piece => piece.info.level <= Hero.level).GroupBy(static piece => piece.equipType).ToArray())
        {
            ServerEquip best = kind.MaxBy(static piece => piece.info.rank)!;
            if (GainOf(best.info) > 0 && (_wearsNew || !Hero.equips.ContainsKey(kind.Key)))
            {
                Ask(NetEventId.CLIENT_SERVER_USE_ITEM, VarStore.CreateVarStore().AddInt((int)ItemType.Equip).AddInt64(best.uniqueId));
            }
        }
    }

    private void FillSlots()
    {
        ServerMainSkillItem[] wanted = [.. MainSkills.OrderByDescending(IsUsed).DistinctBy(static skill => skill.itemId).OrderByDescending(static skill => skill.skillitemInfo.sellPrice).Take(Slots)];
        for (int slot = 0; slot < Slots; slot++)
        {
            if (Skills.skillGroup.GetByIndex(slot) is { } old && !Array.Exists(wanted, skill => skill.uniqueId == old.mainSkillUid))
            {
                AskOfSkill(NetEventId.CLIENT_SERVER_UN_USE_SKILL_INFO, old.mainSkillUid, slot, 0);
            }
        }
        foreach (ServerMainSkillItem skill in wanted.Where(static skill => !IsUsed(skill)))
        {
            int free = Enumerable.Range(0, Slots).First(static slot => Skills.skillGroup.GetByIndex(slot) is null);
            AskOfSkill(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, skill.uniqueId, free, 0);
        }
    }

    private void Inlay()
    {
        foreach (ServerMainSkillItem skill in MainSkills.Where(static skill => skill.hasAssist && !IsUsed(skill)))
        {
            for (int place = 0; place < ServerMainSkillItem.ASSIST_MAX; place++)
            {
                if (skill.TryGetAssistSkill(place, out ServerAssistSkillItem? assist))
                {
                    AskOfSkill(NetEventId.CLIENT_SERVER_DISMANTLE_SKILL, assist.uniqueId, place, skill.uniqueId);
                }
            }
        }
        foreach (ServerAssistSkillItem assist in AssistSkills.Where(static assist => assist.mainSkillUid == 0))
        {
            if (MainSkills.FirstOrDefault(skill => IsUsed(skill) && skill.CompareTag(assist.assistskillInfo.effectTag) && FindPlace(skill, assist.itemId) >= 0) is { } skill)
            {
                AskOfSkill(NetEventId.CLIENT_SERVER_MOSAIC_SKILL, assist.uniqueId, FindPlace(skill, assist.itemId), skill.uniqueId);
            }
        }
    }

    /// <summary>Keeps only what he can wear later.</summary>
    private void Sell()
    {
        foreach (ServerEquip piece in Equipment.Where(piece => !_wearsNew || piece.info.level <= Hero.level))
        {
            Ask(NetEventId.CLIENT_SERVER_SELL_BAG_SINGLE_ITEM, VarStore.CreateVarStore().AddInt((int)ItemType.Equip).AddInt64(piece.uniqueId));
        }
        if (MainSkills.Any(static skill => !IsUsed(skill)))
        {
            Ask(NetEventId.CLIENT_SERVER_SELL_BAG_ITEMS, VarStore.CreateVarStore().AddInt(1));
        }
        if (AssistSkills.Any(static assist => assist.mainSkillUid == 0))
        {
            Ask(NetEventId.CLIENT_SERVER_SELL_BAG_ITEMS, VarStore.CreateVarStore().AddInt(2));
        }
        if (API.DataService.bagData!.GetPropsItems().Count > 0)
        {
            Ask(NetEventId.CLIENT_SERVER_SELL_BAG_ITEMS, VarStore.CreateVarStore().AddInt(3));
        }
    }

    private void AskOfSkill(NetEventId request, long item, int place, long main) =>
        Ask(request, VarStore.CreateVarStore().AddString(Hero.uniqueId).AddInt64(item).AddString("").AddInt(place).AddInt64(main));

    /// <summary>Asks and waits for the answer.</summary>
    private void Ask(NetEventId request, VarStore payload)
    {
        API.NetEvent.SendAsync(request, payload);
        // One frame for the request, one for what the game server says to it, one for the bag.
        for (int i = 0; i < 3; i++)
        {
            game.Step();
        }
    }
}
