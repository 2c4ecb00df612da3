using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Keeps the list of mails up to date, and asks the server for what the player wants with them.</summary>
public class MailPanelService : PanelService<MailPanel>
{
    /// <summary>The place of "has a gift" in the answer with a mail's details.</summary>
    private const int HAS_GIFT = 6;

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, OnClickCloseHandler);
        On(BaseIPanel.PANELEVENT_SHOW, OnShowPanelHandler);
        On(MailPanel.MAILPANEL_SHOW_DETAILS, OnShowMailDetailedHandler);
        On(MailPanel.MAILPANEL_GET_ALL_ITEM, OnGetMaillItemHandler);
        On(MailPanel.MAILPANEL_DEL_ALL_ITEM, OnDelMailItemHandler);
        On(GameEventId.MAIL_SINGLE_RECIVED, OnReciveSingleMailHandler);
        On(GameEventId.MAIL_REFRESH, OnRecivedRefhreshMailHandler);
        On(NetEventId.SERVER_CLIENT_GET_MAIL_DETAILS, OnRecivedMailDetailsHandler);
    }

    private static List<MailVo> Mails => API.DataService.mailData?.mailVos ?? [];

    private static void Say(string key) => API.CommonUI.ShowSystemText(API.Text.GetUIString(key), LuaColorEnum.Null);

    private static void OnClickCloseHandler(VarStore varStore) => API.UIService.Close<MailPanelService>();

    private void OnShowPanelHandler(VarStore varStore) => ShowMails();

    private void OnReciveSingleMailHandler(VarStore varStore) => ShowMails();

    private void OnRecivedRefhreshMailHandler(VarStore varStore) => ShowMails();

    private void ShowMails()
    {
        if (m_panel is { started: true } panel)
        {
            panel.SetMailList(Mails);
        }
    }

    private static void OnShowMailDetailedHandler(VarStore varStore) =>
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_GET_MAIL_DETAILS, VarStore.CreateVarStore().AddInt64(varStore.GetInt64()));

    /// <summary>Opens the mail. Of several that were asked for, the first to come is shown, and only that one counts as read.</summary>
    private static void OnRecivedMailDetailsHandler(VarStore varStore)
    {
        long mailUid = varStore.GetInt64(0);
        // A mail that the server refused has no number.
        if (mailUid == 0 || API.UIService.StateRunning<MailDetailedPanelService>())
        {
            return;
        }
        MailDataService? mails = API.DataService.mailData;
        mails?.SetReadMark(mailUid);
        if (!varStore.GetBool(HAS_GIFT))
        {
            // The gift was taken, but the mail was closed before the answer came.
            mails?.SetHasGift(mailUid);
        }
        API.UIService.Open<MailDetailedPanelService>(varStore);
    }

    private static void OnGetMaillItemHandler(VarStore varStore)
    {
        if (Mails.Count == 0)
        {
            Say("MainPanel_MailExits");
        }
        else if (Mails.Exists(static mail => mail.hasGift))
        {
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_GET_ALL_ITEM_MAIL, null);
        }
        else
        {
            Say("MainPanel_MailNoHasGift");
        }
    }

    private static void OnDelMailItemHandler(VarStore varStore)
    {
        if (Mails.Count == 0)
        {
            Say("MainPanel_MailZero");
        }
        else if (Mails.Exists(static mail => mail.hasGift))
        {
            Say("MainPanel_HasGift");
        }
        else
        {
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_DEL_ALL_ITEM_MAIL, null);
        }
    }
}
