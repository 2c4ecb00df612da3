using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Server;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>Looks through what the hero has found: opens caskets, puts on whatever is better than what he wears, and sells the rest.</summary>
internal static class Wardrobe
{
    private const string Hero = "RoleInfoPanel", Bag = "BagPanel";

    public static async Task Unpack(float patience)
    {
        if (FindCasket() is null)
        {
            return;
        }
        await Player.Touch("MainPanel", "Root/Bottom/Menu/Bag", patience);
        await Player.Touch(Bag, "Root/Tag/Props", patience);
        while (FindCasket() is { } casket)
        {
            await Player.Touch(() => Place(Bag, casket), patience);
            await Player.Touch("PropsTipPanel", "Root/BtnUse", patience);
            await Player.Touch("EquipTipRandomPanel", "Root/BtnAccept", patience);
        }
        await Player.Touch(Bag, "Root/btnClose", patience);
    }

    public static async Task Dress(float patience)
    {
        await Player.Touch("MainPanel", "Root/TopLeft/Head", patience);
        while (FindBetter() is { } piece)
        {
            await Player.Touch(() => Place(Hero, piece), patience);
            await Player.Touch("EquipTipBagPanel", "Root/BtnUse", patience);
        }
        await Player.Shoot("dressed");
        await Player.Touch(Hero, "Root/btnClose", patience);
    }

    /// <summary>Puts skills from the bag into all empty slots.</summary>
    public static async Task FillSlots(float patience)
    {
        await Player.Touch("MainPanel", "Root/Bottom/Menu/Idle", patience);
        while (FindEmptySlot() is >= 0 and int slot && FindSpareSkill() is { } skill)
        {
            await Player.Touch("IdleConfigPanel", $"Root/SkillConfig/Set{slot}/back", patience);
            await Player.Touch(() => Sight.Middle(Row("MainSkillSelectPanel", "Root/LoopScroll Rect", skill).Transform.Find("BtnUse")!.SceneObject), patience);
        }
        await Player.Touch("IdleConfigPanel", "Root/BtnClose", patience);
    }

    /// <summary>Sells all of the kind of which most lies in the bag.</summary>
    public static async Task Sell(float patience)
    {
        ItemType most = API.DataService.bagData!.GetItems().Where(static item => item.locatType == LocatType.Bag).CountBy(static item => item.itemType).MaxBy(static kind => kind.Value).Key;
        string tab = most switch { ItemType.MainSkill => "Skill", ItemType.AssistSkill => "Assist", _ => most.ToString() };
        await Player.Touch("MainPanel", "Root/Bottom/Menu/Bag", patience);
        await Player.Touch(Bag, $"Root/Tag/{tab}", patience);
        await Player.Touch(Bag, "Root/Btns/Sell", patience);
        await Player.Touch("NorPopPanel", "Root/Box/Answers/btnSure", patience);
        await Player.Touch(Bag, "Root/btnClose", patience);
    }

    /// <summary>Where an item lies. A full bag is scrolled there first.</summary>
    private static Vector2 Place(string panel, CItem item) =>
        Sight.Middle(Row(panel, "Root/Bag/LoopScrollBag", item).Transform.Find("Box/raycast")!.SceneObject);

    private static SceneObject Row(string panel, string list, CItem item) => Sight.Row(panel, list, data => data is CItem shown && shown.uniqueId == item.uniqueId);

    // The last one is never empty: it has the normal attack.
    private static int FindEmptySlot() => Array.FindIndex(UnitManager.Ins.player!.skillGroup.skillInfos, static slot => slot is not { skillId.Length: > 0 });

    private static CItem? FindSpareSkill()
    {
        List<CItem> skills = API.DataService.bagData!.GetSkillItem();
        return skills.Find(skill => skill.itemType == ItemType.MainSkill && !skills.Exists(other => other.itemId == skill.itemId && other.locatType == LocatType.Use));
    }

    private static CItem? FindCasket()
    {
        PropsSerializer table = API.Serializer.GetSerializer<PropsSerializer>()!;
        return API.DataService.bagData!.GetPropsItems().Find(item => table.GetPropsInfo(item.itemId) is { useType: 0 });
    }

    private static CItem? FindBetter()
    {
        ServerPlayerProp hero = ServerUnitManager.Ins.playerProp!;
        EquipmentSerializer table = API.Serializer.GetSerializer<EquipmentSerializer>()!;
        return API.DataService.bagData!.GetEquipItem().Find(item => table.GetEquipInfo(item.itemId) is { } piece && piece.level <= hero.level
            && (!hero.equips.TryGetValue((EquipType)piece.equipType, out ServerEquip? worn) || piece.rank > worn.info.rank));
    }
}
