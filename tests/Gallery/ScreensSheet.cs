using GameLogic.Client;
using GameLogic.Data;
using GameLogic.Screens;
using Velmora.Engine;
using Language = Launch.Language;

namespace Velmora.Gallery;

/// <summary>Screens of the game in each of its languages.</summary>
internal abstract class ScreensSheet : Sheet
{
    private Language.LanguageType _language;

    public sealed override IEnumerable<(string Name, Sheet Page)> Pages => Language.Languages.Select(language =>
    {
        ScreensSheet page = (ScreensSheet)Activator.CreateInstance(GetType())!;
        page._language = language;
        return ($"screens/{GetType().Name.Replace("Sheet", "")}{language}", (Sheet)page);
    });

    protected override int Height => 1440;

    protected sealed override void Draw()
    {
        Game.Begin(_language);
        Run(0.1f);
        DrawScreens();
    }

    protected abstract void DrawScreens();

    /// <summary>Brings a new hero into the town, seen as in the game.</summary>
    protected Fight OpenTown()
    {
        API.Camera.uICamera!.Background = null;
        Scene.LoadAsync("Resources/Scenes/MainCity");
        Run(0.5f);
        API.Setting.SetSceneQuality();
        Fight fight = new(level: 1);
        API.DataService.Init();
        API.DataService.OpenEntryService();
        Run(0.1f);
        fight.Hero.Transform.Position = API.Config!.defalutScenePos;
        CameraController.Ins.SetTarget(fight.Hero.Transform);
        return fight;
    }

    /// <summary>Lets what was opened come to rest, and takes its picture.</summary>
    protected void Settle()
    {
        Run(0.8f);
        Shoot();
    }
}

/// <summary>What the game says and asks out of turn.</summary>
internal sealed class PromptsSheet : ScreensSheet
{
    protected override void DrawScreens()
    {
        Theatre.Build(60);
        API.Camera.uICamera!.Background = null;

        API.CommonUI.PlaySystemRunningLamp(API.Text.GetUIString("LoadingPanel_Hint6"), LuaColorEnum.Orange);
        API.CommonUI.ShowSystemError(1003);
        Run(0.4f);
        API.CommonUI.ShowSystemError(200000137);
        Run(0.3f);
        API.CommonUI.ShowSucceedUIText("EquipStorePanel_BuySucceed");
        Run(0.5f);
        Shoot();

        API.CommonUI.ShowMsgBox(API.Text.GetSysString("ErrorCode200000140"), (int)PopWindowType.OK);
        Settle();
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("LoginDeleteCache"), (int)PopWindowType.Both);
        Settle();
        API.CommonUI.Close();

        API.CommonUI.OpenWaitPanel(10, "", null);
        Settle();
        API.CommonUI.Close();

        API.CommonUI.StartLoading();
        API.CommonUI.SetLoadProgress(0.62f);
        Settle();
    }
}

/// <summary>The way into the game.</summary>
internal sealed class LoginSheet : ScreensSheet
{
    protected override void DrawScreens()
    {
        API.Camera.uICamera!.Background = null;
        API.UIService.Open<LoginPanelService>(null);
        Run(0.8f);
        Shoot();
        Run(8f);
        Shoot();

        API.UIService.Open<LoginAccountPanelService>(null);
        Settle();
        API.UIService.Close<LoginAccountPanelService>();

        Config.SetServerNotice(Resources.Load<TextAsset>($"server/Config/Notice_{Language.LanguageVersion}")!.Text);
        API.UIService.Open<BillboardPanelService>(null);
        Settle();
    }
}
