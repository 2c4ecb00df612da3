using GameLogic.Client;
using GameLogic.Client.Messages;
using GameLogic.Server;

namespace Velmora.Backend;

/// <summary>What heroes do with their items, and how they come by more.</summary>
internal static class Goods
{
    /// <summary>Opens a casket. It gives its place in the bag to the piece that is in it.</summary>
    public static G2C_UseProps UseProps(Turn turn, C2G_UseProps request)
    {
        Item casket = turn.Find(request.UniqueId);
        List<Item> found = turn.Make([turn.Rules.Open(casket) ?? throw new SessionException(ErrorCode.ERR_Gone)]);
        turn.Remove(casket);
        turn.Give(found);
        return new G2C_UseProps { Package = Item.Pack(found) };
    }

    /// <summary>Sells all of the items or none.</summary>
    public static G2C_FastSell FastSell(Turn turn, C2G_FastSell request)
    {
        if (request.SellItems.Count == 0)
        {
            throw new SessionException(ErrorCode.ERR_NothingToSell);
        }
        foreach (ProtoSellItem wanted in request.SellItems)
        {
            Item item = turn.Find(wanted.UniqueId);
            turn.Hero.Gold += turn.Rules.SellPrice(item);
            turn.Remove(item);
        }
        return new G2C_FastSell { SellSucceed = true, Gold = turn.Hero.Gold };
    }

    public static G2C_StoreBuyEquip StoreBuyEquip(Turn turn, C2G_StoreBuyEquip request)
    {
        Buy(turn, turn.Rules.EquipmentOffer(request.StoreId));
        return new G2C_StoreBuyEquip();
    }

    public static G2C_StoreBuySkill StoreBuySkill(Turn turn, C2G_StoreBuySkill request)
    {
        Buy(turn, turn.Rules.SkillOffer(request.StoreId));
        return new G2C_StoreBuySkill();
    }

    /// <summary>Shows a piece of equipment that somebody has told of, for as long as he owns it.</summary>
    public static G2C_GetOtherEquip GetOtherEquip(Turn turn, C2G_GetOtherEquip request) =>
        turn.Store.FindItem(request.RoleUid, request.EquipUid) is { Type: ItemType.Equip } item
            ? new G2C_GetOtherEquip { Equip = (ProtoEquipInfo)item.Record }
            : throw new SessionException(ErrorCode.ERR_Gone);

    private static void Buy(Turn turn, (string[] Items, int Price)? offer)
    {
        (string[] items, int price) = offer ?? throw new SessionException(ErrorCode.ERR_Gone);
        // The shops look for room before they look at the price, too.
        turn.Give(turn.Make(items));
        if (turn.Hero.Gold < price)
        {
            throw new SessionException(ErrorCode.ERR_TooExpensive);
        }
        turn.Hero.Gold -= price;
    }
}
