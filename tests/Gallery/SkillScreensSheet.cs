using GameLogic.Client;
using GameLogic.Client.Messages;
using GameLogic.Combat;
using GameLogic.Screens;
using GameLogic.Server;
using Velmora.BasicLib.Store;

namespace Velmora.Gallery;

/// <summary>The screens about skills and both shops, of a hero who has no skill, and of one who has a few.</summary>
internal sealed class SkillScreensSheet : ScreensSheet
{
    protected override void DrawScreens()
    {
        Theatre.Build(60);
        API.Camera.uICamera!.Background = null;
        Fight fight = new();
        API.DataService.Init();
        API.DataService.OpenEntryService();
        ((PlayerProp)fight.Hero.unitProp).gold = 12_345;
        Show<MainSkillSelectPanelService>(VarStore.CreateVarStore().AddInt(0).AddInt64(0L));
        Show<AssistSkillSelectPanelService>(VarStore.CreateVarStore().AddInt(0).AddInt64(1L).AddInt64(-1L));
        Show<IdleConfigPanelService>(null);
        UsedSkill skill = fight.Give("SItem_SandWhirl", 1, "AItem_AstHeavyHand", "AItem_AstWideSky");
        UsedSkill fire = fight.Give("SItem_FireBall", 0, "AItem_AstCopyFlight", "AItem_AstFarWind", "AItem_AstFrostHeart");
        fight.Give("SItem_OasisBreath", 2);
        ServerAssistSkillItem assist = ServerItemManager.Ins.CreateAssistSkillItem("AItem_AstFrostHeart")!;
        ServerBagManager.Ins.AddToBag(assist);
        // One that the tables have no longer.
        ServerItemInfo gone = ServerItemManager.Ins.CreateMainSkill(new ProtoMainSkillItem { UniqueId = 77, ItemId = "SItem_Gone", ItemType = (int)ItemType.MainSkill });
        ServerBagManager.Ins.AddToBag(gone);

        VarStore main = VarStore.CreateVarStore().AddInt64(fire.mainSkillUId).AddString("SItem_FireBall");
        Show<SkillPanelService>(main);
        Show<MainSkillSelectPanelService>(VarStore.CreateVarStore().AddInt(1).AddInt64(skill.mainSkillUId));
        Show<AssistSkillSelectPanelService>(VarStore.CreateVarStore().AddInt(0).AddInt64(fire.mainSkillUId).AddInt64(-1L));
        Show<SkillTipPanelService>(main);
        Show<SkillTipPanelService>(VarStore.CreateVarStore().AddInt64(assist.uniqueId));
        Show<SkillTipPanelService>(VarStore.CreateVarStore().AddInt64(gone.uniqueId));
        Show<SkillUnkownTipPanelService>(ItemUtils.GetItemInfo("AItem_AstHeavyHand"));
        Show<SkillUnkownTipPanelService>(ItemUtils.GetItemInfo("SItem_SandWhirl"));
        API.UIService.Open<EquipStorePanelService>(null);
        Settle();
        API.Gui.GetPanel("EquipStorePanel")!.uiPrefab!.FindChild("Root/background/Sort")!.GetComponent<GameLogic.UI.Kit.CToggleGroup>()!.SelectedIndex(0);
        Settle();
        API.UIService.Close<EquipStorePanelService>();
        API.UIService.Open<SkillStorePanelService>(null);
        Settle();
        API.Gui.GetPanel("SkillStorePanel")!.uiPrefab!.FindChild("Root/Tag")!.GetComponent<GameLogic.UI.Kit.CToggleGroup>()!.SelectedIndex(1);
        Settle();
        API.UIService.Close<SkillStorePanelService>();
        Show<IdleConfigPanelService>(null);
    }

    private void Show<T>(VarStore? varStore) where T : Velmora.BasicLib.Manager.BaseService
    {
        API.UIService.Open<T>(varStore);
        Settle();
        API.UIService.Close<T>();
        Run(0.3f);
    }
}
