using GameLogic.Client;
using GameLogic.Data;
using GameLogic.Screens;
using Velmora.BasicLib.Store;

namespace Velmora.Gallery;

/// <summary>What a new player is told and shown, wherever on the screen it is.</summary>
internal sealed class GuideSheet : ScreensSheet
{
    private const string Long = "Guide_4_0", Short = "Guide_2_0";

    protected override int Height => 960;

    protected override void DrawScreens()
    {
        OpenTown();
        API.UIService.OpenGround<MainPanelService>();
        Run(0.5f);

        API.UIService.Open<GuidePanelService>(VarStore.CreateVarStore().AddInt((int)GuidanceType.UseSkill));
        Settle();
        GuidePanel panel = (GuidePanel)API.Gui.GetPanel("GuidePanel")!;
        panel.EndDialogue();
        Point("MainPanel", "Root/TopLeft/Head", Long);
        Point("MainPanel", "Root/Right/Handbook", Short);
        Point("MainPanel", "Root/Bottom/btnSetting", Long);
        Point("MainPanel", "Root/Bottom/Menu/Bag", Long);
        Point("MainPanel", "Root/Bottom/Menu/Idle", Short);
        API.UIService.Open<IdleConfigPanelService>(null);
        Run(0.5f);
        Point("IdleConfigPanel", "Root/SkillConfig/Set1/back", "Guide_2_1", 1);
        Point("IdleConfigPanel", "Root/SkillConfig/Set2/BtnDown", Long);

        void Point(string name, string path, string text, byte mask = 0)
        {
            panel.GetPanel(new GuidePropInfo { panelName = name, buttonPath = path, content = text, maskType = mask });
            Run(1f);
            Shoot();
        }
    }
}
