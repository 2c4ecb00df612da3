namespace GameLogic.Screens;

/// <summary>Shows the settings, and leads back to the login.</summary>
public class SettingPanelService : PanelService<SettingPanel>
{
    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, OnClickCloseHandler);
        On(SettingPanel.BACK_LOGIN_SCENE, OnClickBackLoginHandler);
    }

    private static void OnClickCloseHandler(VarStore varStore) => API.UIService.Close<SettingPanelService>();

    private static void OnClickBackLoginHandler(VarStore varStore)
    {
        // The fight comes to its end first, which may pass a level.
        API.Scene.GoBackLogin();
        API.Session.LogoutGame();
    }
}
