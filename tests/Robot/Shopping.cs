using GameLogic.Client;
using GameLogic.Data;
using GameLogic.Server;

namespace Velmora.Robot;

/// <summary>Leaves the fight to buy what the merchant in the village has, and goes back to it.</summary>
internal static class Shopping
{
    private const string Store = "EquipStorePanel";
    private const float LongestWay = 60f;

    public static async Task Go(float patience)
    {
        await Player.Touch("FightPanel", "Root/Right/Exit", patience);
        await Newcomer.Follow(Newcomer.Home, LongestWay, skips: false);
        await Hunt.Visit("Merchant", LongestWay);
        await Player.Touch("UIHud", "*/Root/btnBuy", patience);
        while (API.DataService.bagData!.takenPlaces < API.Config!.bagItemMax && FindOffer() is { } offer)
        {
            await Player.Touch(Store, $"Root/background/Sort/{(EquipType)InfoOf(offer).equipType}", patience);
            await Player.Touch(() => Sight.Middle(Sight.Row(Store, "Root/background/SingleLoopScrollRect", offer.Equals).Transform.Find("btnBuy")!.SceneObject), patience);
            await Player.Touch("NorPopPanel", "Root/Box/Answers/btnSure", patience);
        }
        await Player.Touch(Store, "Root/background/btnClose", patience);
        await Wardrobe.Dress(patience);
        await Hunt.Visit("NormalPortal", LongestWay);
        await Player.Touch("MapChooseNormalPanel", "Root/BtnStart", patience);
        await Player.Touch("NorPopPanel", "Root/Box/Answers/btnSure", patience);
    }

    /// <summary>The best piece that the hero can pay and wear, if he has none as good.</summary>
    private static EquipStoreInfo? FindOffer()
    {
        ServerPlayerProp hero = ServerUnitManager.Ins.playerProp!;
        EquipmentSerializer table = API.Serializer.GetSerializer<EquipmentSerializer>()!;
        EquipmentInfo?[] owned = [.. hero.equips.Values.Select(static piece => piece.info), .. API.DataService.bagData!.GetEquipItem().Select(piece => table.GetEquipInfo(piece.itemId))];
        return API.Serializer.GetSerializer<EquipStoreSerializer>()!.GetSingleStoreInfo()
            .Where(offer => offer.price <= hero.gold && InfoOf(offer) is { } piece && piece.level <= hero.level
                && !Array.Exists(owned, other => other?.equipType == piece.equipType && other.rank >= piece.rank))
            .MaxBy(static offer => InfoOf(offer).rank);
    }

    private static EquipmentInfo InfoOf(EquipStoreInfo offer) => API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(offer.equipID[0])!;
}
