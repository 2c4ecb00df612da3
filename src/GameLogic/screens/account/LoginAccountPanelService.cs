namespace GameLogic.Screens;

/// <summary>Logs in with the account that the player has entered. The login screen behind this one does what follows.</summary>
public class LoginAccountPanelService : PanelService<LoginAccountPanel>
{
    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, OnClickCloseHandler);
        On(LoginAccountPanel.LOGIN_ACCOUNT_SURE, OnClickEnterGameHandler);
    }

    private void OnClickEnterGameHandler(VarStore varStore) => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LOGIN_GAME, varStore.Clone());

    private void OnClickCloseHandler(VarStore varStore) => API.UIService.Close<LoginAccountPanelService>();
}
