/*
 * Asks the server for what is in the open mail and, once the answer is there, tells the player,
 * closes the panel and updates the mail data.
 */
namespace GameLogic.Screens;

/// <summary>Shows one mail and takes what is in it.</summary>
public class MailDetailedPanelService : PanelService<MailDetailedPanel>
{
    // The mail that was emptied last.
    private long m_mailUid;

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, OnClickCloseHandler);
        On(MailDetailedPanel.MAIND_ETAILED_PANEL_GET_EVENT, OnClickGetHandler);
        On(NetEventId.SERVER_CLIENT_ACCEPT_MAIL, OnRecivedAcceptHandler);
    }

    private static void OnClickCloseHandler(VarStore varStore) => API.UIService.Close<MailDetailedPanelService>();

    private void OnClickGetHandler(VarStore varStore)
    {
        // Kept until the answer comes, because the handler of the answer reads no number from it.
        m_mailUid = varStore.GetInt64();
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_ACCEPT_MAIL, VarStore.CreateVarStore().AddInt64(m_mailUid));
    }

    private void OnRecivedAcceptHandler(VarStore varStore)
    {
        API.CommonUI.ShowSystemText(API.Text.GetUIString("MailDetailedPanel_Accept"), LuaColorEnum.Null);
        API.UIService.Close<MailDetailedPanelService>();
        // Uses the number kept from the request; without mail data there is nothing to update.
        API.DataService.mailData?.SetHasGift(m_mailUid);
    }
}
