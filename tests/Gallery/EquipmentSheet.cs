using GameLogic.Client;
using GameLogic.Combat;
using GameLogic.Screens;
using GameLogic.Server;
using Velmora.BasicLib.Manager;
using Velmora.BasicLib.Store;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>What the hero wears and what lies in his bag: of somebody who has nothing, and of somebody who has everything.</summary>
internal sealed class EquipmentSheet : ScreensSheet
{
    private static readonly string[] s_worn = ["EWM023001U", "EHM022001R", "EGM026001R", "ECM023001U", "ESM021001N"];

    protected override void DrawScreens()
    {
        Fight fight = new(level: 12);
        API.DataService.Init();
        API.DataService.OpenEntryService();
        Run(0.1f);
        Open<RoleInfoPanelService>(null);
        Settle();
        API.UIService.Close<RoleInfoPanelService>();
        Open<BagPanelService>(VarStore.CreateVarStore().AddInt(0));
        Settle();
        API.UIService.Close<BagPanelService>();

        Fill();
        ServerPlayerProp hero = ServerUnitManager.Ins.playerProp!;
        ServerEquipManager.Ins.InitPlayer(hero, ServerSkillManager.Ins.GetPlayerSkillLogic(hero));
        Array.ForEach(s_worn, Wear);
        Run(0.2f);
        ((PlayerProp)fight.Hero.unitProp).gold = 123_456_789;
        Open<RoleInfoPanelService>(null);
        Settle();
        Tap(item => item.itemId == "EWM023001R");
        Settle();
        Tap(item => item.itemId == "ESM023001U");
        Settle();
        // The longest names.
        Tap(item => item.itemId == "EGM026001R");
        Settle();
        Tap(item => item.itemId == "ENM023001U");
        Settle();
        API.UIService.Close<RoleInfoPanelService>();
        Run(0.3f);

        for (int tab = 0; tab < 4; tab++)
        {
            Open<BagPanelService>(VarStore.CreateVarStore().AddInt(tab));
            Settle();
            API.UIService.Close<BagPanelService>();
            Run(0.3f);
        }
        Open<BagPanelService>(VarStore.CreateVarStore().AddInt(0));
        Run(0.5f);
        API.Tip.ShowBagEquipTip(Find(item => item.itemId == "EHM023001U").uniqueId, false, false, 0, true);
        Settle();
        API.UIService.Close<EquipTipBagPanelService>();
        API.Tip.ShowPropsTip(Find(item => item.itemId == "PCasket_Gold"));
        Settle();
        API.UIService.Close<PropsTipPanelService>();
        API.Tip.ShowUnknowEquipTip(ItemUtils.GetItemInfo("EGM023001U"));
        Settle();
        API.UIService.Close<EquipTipUnknowrPanelService>();
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_USE_PROPS_CREATE_EQUIP, ItemUtils.GetItemInfo("ECM023001R"));
        Settle();
        Run(1.5f);
        Shoot();
    }

    private static CItem Find(Predicate<CItem> which) => API.DataService.bagData!.GetItems().Find(which)!;

    private static void Open<T>(VarStore? store) where T : BaseService => API.UIService.Open<T>(store);

    /// <summary>Chooses an item in the list of the character sheet.</summary>
    private static void Tap(Predicate<CItem> which) =>
        API.Gui.GetPanel("RoleInfoPanel")!.DispatchEvent(GameLogic.UI.Kit.SharpScrollCell.CELL_SELECT_EVENT, VarStore.CreateVarStore().AddObject(Find(which)));

    private static void Wear(string itemId)
    {
        ServerEquip equip = ServerItemManager.Ins.CreateEquip(itemId)!;
        ServerEquipManager.Ins.WearEquip(equip, out _);
    }

    /// <summary>150 items of all kinds.</summary>
    private void Fill()
    {
        string[] ids = [.. IdsOf("Props", 1), .. IdsOf("SkillItem", 1).Where(static id => id.Contains("Item_")), .. IdsOf("Equipment", 0)];
        for (int i = 0; i < API.Config!.bagItemMax; i++)
        {
            if (ServerItemManager.Ins.CreateClientItem(ids[i % ids.Length], out ServerItemInfo? item))
            {
                ServerBagManager.Ins.AddToBag(item);
            }
        }
        ServerManager.Ins.RefreshBagDataToClient();
        Run(0.3f);
    }

    private static IEnumerable<string> IdsOf(string table, int column) =>
        Resources.Load<TextAsset>("Config/Xml/" + table)!.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries).Skip(1).Select(row => row.Split(',')[column]);
}
