namespace GameLogic.Screens;

/// <summary>The hero is dead: when this screen closes, the level begins anew.</summary>
public class DeadPanelService : PanelService<DeadPanel>
{
    protected override void Listen() => On(DisEventDefine.UIEVENT_CLOSE, OnClickCloseHandler);

    private void OnClickCloseHandler(VarStore varStore)
    {
        API.GameEvent.Send(GameEventId.RESET_LEVEL, null);
        API.UIService.Close<DeadPanelService>();
    }
}
