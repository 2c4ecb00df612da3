namespace GameLogic.Screens;

/// <summary>The tip of something to use up; it is opened with object CItem. The bag tells the results of its buttons.</summary>
public class PropsTipPanelService : PanelService<PropsTipPanel>
{
    /// <summary>Goes on to another item. A panel that is still loading shows its first one.</summary>
    public void SetPropInfo(VarStore varStore)
    {
        if (m_panel is { } panel && panel.IsShow())
        {
            panel.SetPropInfo(varStore);
        }
    }

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<PropsTipPanelService>());
        On(PropsTipPanel.SELL_PROPS_EVENT, static store => SendAndClose(NetEventId.CLIENT_SERVER_SELL_BAG_SINGLE_ITEM, store));
        On(PropsTipPanel.USE_PROPS_EVENT, static store => SendAndClose(NetEventId.CLIENT_SERVER_USE_ITEM, store));
    }

    private static void SendAndClose(NetEventId request, VarStore varStore)
    {
        API.NetEvent.SendAsync(request, varStore.Clone());
        API.UIService.Close<PropsTipPanelService>();
    }
}
