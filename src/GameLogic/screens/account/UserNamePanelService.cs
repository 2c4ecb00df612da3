namespace GameLogic.Screens;

/// <summary>Has the game server name the hero. Whoever opened it closes it when the name is accepted.</summary>
public class UserNamePanelService : PanelService<UserNamePanel>
{
    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<UserNamePanelService>());
        On(UserNamePanel.USERNAMEPANEL_CHANGE_NAME, OnClickChangeUserNameHandler);
    }

    private void OnClickChangeUserNameHandler(VarStore varStore) => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CHANGE_USER_NAME, varStore.Clone());
}
