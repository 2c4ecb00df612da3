/*
 * Connects the main panel with the rest of the game. Listen maps the panel's events to the screens
 * they open, and passes chat and gold news from the game on to the panel. Both of those handlers
 * do nothing unless the panel exists and is active. Taps on linked equipment go to
 * m_equipQuestion, whose waiting time ends when the service stops.
 */
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Opens the screens to which the main one leads.</summary>
public class MainPanelService : PanelService<MainPanel>
{
    private readonly EquipQuestion m_equipQuestion = new();

    public override bool Stop()
    {
        if (!base.Stop())
        {
            // When the base does not stop, the waiting time for equipment questions must go on.
            return false;
        }
        m_equipQuestion.Reset();
        return true;
    }

    protected override MainPanel? ShowPanel(VarStore? varStore) => API.Gui.ShowPanelLow<MainPanel>(varStore);

    protected override void Listen()
    {
        On(MainPanel.CLICK_HEAD, static _ => API.UIService.Open<RoleInfoPanelService>(null));
        On(MainPanel.CLICK_IDLE_CONFIG, static _ => API.UIService.Open<IdleConfigPanelService>(null));
        On(MainPanel.CLICK_BAG, static _ => OpenBag(tab: 0));
        // Skills are a tab of the bag's screen: tab 1, where the bag button opens tab 0.
        On(MainPanel.CLICK_SKILL, static _ => OpenBag(tab: 1));
        On(MainPanel.MAINPANEL_SETTING, static _ => API.UIService.Open<SettingPanelService>(null));
        On(MainPanel.CLICK_HANDBOOK, static _ => HandBookPanelService.Open("MainPanel"));
        On(MainPanel.CLICK_FRIEND_EVENT, static _ => API.UIService.Open<ChatPanelService>(null));
        On(MainPanel.SHOW_MAIL, static _ => API.UIService.Open<MailPanelService>(null));
        On(MainPanel.SHOW_RANK, static _ => API.UIService.Open<RankPanelService>(null));
        On(MainPanel.SHOW_CHANGE_USERNAME, static _ => API.UIService.Open<UserNamePanelService>(null));

        // Showing the panel fills the chat from the stored lines; otherwise it would wait for the
        // next message.
        On(BaseIPanel.PANELEVENT_SHOW, OnChatHandler);
        On(GameEventId.CHAT_INFO, OnChatHandler);
        On(GameEventId.GOLD_REFRESH_FINISHED, OnRefreshGoldHandler);
        On(NetEventId.SERVER_CLIENT_CHANGE_USER_NAME, static _ => API.UIService.Close<UserNamePanelService>());
        // The panel's store holds the owner first and then the equipment, the order in which Ask
        // reads them.
        On(MainPanel.SHOW_EQUIP_INFO, m_equipQuestion.Ask);
    }

    private static void OpenBag(int tab) => API.UIService.OpenWith<BagPanelService>(VarStore.CreateVarStore().AddInt(tab));

    private void OnChatHandler(VarStore varStore)
    {
        if (m_panel is { } panel && panel.IsActive() && API.DataService.chatData is { } chat)
        {
            panel.SetChatData(chat.chatMainVos);
        }
    }

    private void OnRefreshGoldHandler(VarStore varStore)
    {
        if (m_panel is { } panel && panel.IsActive())
        {
            // Uses the amount that the event carries, not the player's prop.
            panel.RefreshGoldInfo(varStore.GetInt64());
        }
    }
}
