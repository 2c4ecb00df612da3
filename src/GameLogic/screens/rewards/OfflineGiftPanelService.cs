namespace GameLogic.Screens;

/// <summary>Shows what the hero has earned while the player was away. All of it is in the bag already.</summary>
public class OfflineGiftPanelService : PanelService<OfflineGiftPanel>
{
    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        GuidanceManager.Ins.OnScreenClosed();
        return true;
    }

    protected override void Listen() => On(DisEventDefine.UIEVENT_CLOSE, OnClickCloseHandler);

    private static void OnClickCloseHandler(VarStore varStore) => API.UIService.Close<OfflineGiftPanelService>();
}
