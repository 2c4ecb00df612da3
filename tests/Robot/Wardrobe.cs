using System.Numerics;
using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Data;
using GameLogic.Server;
using GameLogic.UI.Kit;
using Velmora.Engine;

namespace Velmora.Robot;

/// <summary>Looks through what the hero has found: opens caskets, and puts on whatever is better than what he wears.</summary>
internal static class Wardrobe
{
    private const string Hero = "RoleInfoPanel", Bag = "BagPanel";

    public static async Task Unpack(float patience)
    {
        if (FindCasket() is null)
        {
            return;
        }
        await Touch("MainPanel", "Root/Bottom/Menu/Bag", patience);
        await Touch(Bag, "Root/Tag/Props", patience);
        while (FindCasket() is { } casket)
        {
            await Touch(() => Place(Bag, casket), patience);
            await Touch("PropsTipPanel", "Root/BtnUse", patience);
            await Touch("EquipTipRandomPanel", "Root/BtnAccept", patience);
        }
        await Touch(Bag, "Root/btnClose", patience);
    }

    public static async Task Dress(float patience)
    {
        await Touch("MainPanel", "Root/TopLeft/Head", patience);
        while (FindBetter() is { } piece)
        {
            await Touch(() => Place(Hero, piece), patience);
            await Touch("EquipTipBagPanel", "Root/BtnUse", patience);
        }
        await Player.Shoot("dressed");
        await Touch(Hero, "Root/btnClose", patience);
    }

    /// <summary>Puts a skill from the bag into the first empty slot.</summary>
    public static async Task FillSlot(float patience)
    {
        UsedSkillGroup used = UnitManager.Ins.player!.skillGroup;
        int slot = Enumerable.Range(0, ServerUsedSkillGroupStorage.NORMAL_ATTACK).First(slot => used.GetSkillByIndex(slot) is not { skillId.Length: > 0 });
        List<CItem> skills = API.DataService.bagData!.GetSkillItem();
        CItem spare = skills.Find(skill => skill.itemType == ItemType.MainSkill && !skills.Exists(other => other.itemId == skill.itemId && other.locatType == LocatType.Use))!;
        await Touch("MainPanel", "Root/Bottom/Menu/Idle", patience);
        await Touch("IdleConfigPanel", $"Root/SkillConfig/Set{slot}/back", patience);
        await Touch(() => Sight.Middle(Row("MainSkillSelectPanel", "Root/LoopScroll Rect", spare).Transform.Find("BtnUse")!.SceneObject), patience);
        await Touch("IdleConfigPanel", "Root/BtnClose", patience);
    }

    /// <summary>Where an item lies. A full bag is scrolled there first.</summary>
    private static Vector2 Place(string panel, CItem item) =>
        Sight.Middle(Row(panel, "Root/Bag/LoopScrollBag", item).Transform.Find("Box/raycast")!.SceneObject);

    private static SceneObject Row(string panel, string list, CItem item)
    {
        SceneObject? row = Sight.Control(panel, list).GetComponent<LoopScrollRect>()!.Reveal(data => data is CItem shown && shown.uniqueId == item.uniqueId);
        return row == null ? throw new Fault($"'{panel}' does not show '{item.itemId}'") : row;
    }

    private static Task Touch(string panel, string path, float patience) => Touch(() => Sight.Middle(panel, path), patience);

    /// <summary>Touches a place, and waits for what comes of it.</summary>
    private static async Task Touch(Func<Vector2> place, float patience)
    {
        // A list that is scrolled to the same row again comes to rest only to the pixel.
        Hands.Tap(await Player.AtRest(() => Vector2.Round(place()), patience));
        await Player.Idle(0.8f);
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
            && (!hero.equips.TryGetValue((EquipType)piece.equipType, out ServerEquip? worn) || Rank(piece) > Rank(worn.info)));
    }

    private static int Rank(EquipmentInfo piece) => piece.level * 4 + piece.quality;
}
