using GameLogic.Client;
using GameLogic.Data;
using GameLogic.Server;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>Looks through what the hero has found: opens caskets, and puts on whatever is better than what he wears.</summary>
internal static class Wardrobe
{
    private const string Hero = "RoleInfoPanel", Bag = "BagPanel";

    public static async Task Unpack(float patience)
    {
        if (FindCasket() == 0)
        {
            return;
        }
        await Touch("MainPanel", "Root/Bottom/Menu/Bag", patience);
        await Touch(Bag, "Root/Tag/Props", patience);
        while (FindCasket() is var row and > 0)
        {
            await Touch(Bag, Row(row), patience);
            await Touch("PropsTipPanel", "Root/BtnUse", patience);
            await Touch("EquipTipRandomPanel", "Root/BtnAccept", patience);
        }
        await Touch(Bag, "Root/btnClose", patience);
    }

    public static async Task Dress(float patience)
    {
        await Touch("MainPanel", "Root/TopLeft/Head", patience);
        while (FindBetter() is var row and > 0)
        {
            await Touch(Hero, Row(row), patience);
            await Touch("EquipTipBagPanel", "Root/BtnUse", patience);
        }
        await Player.Shoot("dressed");
        await Touch(Hero, "Root/btnClose", patience);
    }

    private static string Row(int number) => $"Root/Bag/LoopScrollBag/View/Content/#{number}/Box/raycast";

    /// <summary>Touches a control, and waits for what comes of it.</summary>
    private static async Task Touch(string panel, string path, float patience)
    {
        Hands.Tap(await Player.AtRest(() => Sight.Middle(panel, path), patience));
        await Player.Idle(0.8f);
    }

    /// <summary>The number of the first row with a casket; 0 without one.</summary>
    private static int FindCasket()
    {
        PropsSerializer table = API.Serializer.GetSerializer<PropsSerializer>()!;
        return 1 + API.DataService.bagData!.GetPropsItems().FindIndex(item => table.GetPropsInfo(item.itemId) is { useType: 0 });
    }

    /// <summary>The number of the first row with a better piece; 0 without one.</summary>
    private static int FindBetter()
    {
        ServerPlayerProp hero = ServerUnitManager.Ins.playerProp!;
        EquipmentSerializer table = API.Serializer.GetSerializer<EquipmentSerializer>()!;
        return 1 + API.DataService.bagData!.GetEquipItem().FindIndex(item => table.GetEquipInfo(item.itemId) is { } piece && piece.level <= hero.level
            && (!hero.equips.TryGetValue((EquipType)piece.equipType, out ServerEquip? worn) || Rank(piece) > Rank(worn.info)));
    }

    private static int Rank(EquipmentInfo piece) => piece.level * 4 + piece.quality;
}
