using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Opens the screens to which the main one leads.</summary>
public class MainPanelService : PanelService<MainPanel>
{
    /// <summary>Seconds between two questions for what others wear.</summary>
    private const float EQUIP_INFO_SECONDS = 3f;

    private CoolTime? m_coolTime;

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        if (m_coolTime is not null)
        {
            ObjectPoolEx<CoolTime>.Release(m_coolTime);
            m_coolTime = null;
        }
        return true;
    }

    protected override MainPanel? ShowPanel(VarStore? varStore) => API.Gui.ShowPanelLow<MainPanel>(varStore);

    protected override void Listen()
    {
        // A screen that does not exist yet says so; its service takes the place of NotOpen.
        On(MainPanel.CLICK_HEAD, static _ => API.UIService.Open<RoleInfoPanelService>(null));
        On(MainPanel.CLICK_IDLE_CONFIG, static _ => API.UIService.Open<IdleConfigPanelService>(null));
        On(MainPanel.CLICK_BAG, static _ => OpenBag(tab: 0));
        On(MainPanel.CLICK_SKILL, static _ => OpenBag(tab: 1));
        On(MainPanel.MAINPANEL_SETTING, static _ => API.UIService.Open<SettingPanelService>(null));
        On(MainPanel.CLICK_HANDBOOK, static _ => HandBookPanelService.Open("MainPanel"));
        On(MainPanel.CLICK_FRIEND_EVENT, NotOpen); // the chat
        On(MainPanel.SHOW_MAIL, static _ => API.UIService.Open<MailPanelService>(null));
        On(MainPanel.SHOW_RANK, NotOpen); // the ranking
        On(MainPanel.SHOW_CHANGE_USERNAME, static _ => API.UIService.Open<UserNamePanelService>(null));

        On(BaseIPanel.PANELEVENT_SHOW, OnChatHandler);
        On(GameEventId.CHAT_INFO, OnChatHandler);
        On(GameEventId.GOLD_REFRESH_FINISHED, OnRefreshGoldHandler);
        On(NetEventId.SERVER_CLIENT_CHANGE_USER_NAME, static _ => API.UIService.Close<UserNamePanelService>());
        On(MainPanel.SHOW_EQUIP_INFO, OnShowEquipInfoHandler);
    }

    private static void OpenBag(int tab)
    {
        VarStore varStore = VarStore.CreateVarStore().AddInt(tab);
        API.UIService.Open<BagPanelService>(varStore);
        varStore.Destroy();
    }

    private static void NotOpen(VarStore varStore) => API.CommonUI.ShowFailedUIText("UI_MainPanel_NotOpen");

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
            panel.RefreshGoldInfo(varStore.GetInt64());
        }
    }

    /// <summary>Asks what another player's piece of equipment is like. The answer shows itself.</summary>
    private void OnShowEquipInfoHandler(VarStore varStore)
    {
        if (m_coolTime is { isRuning: true })
        {
            API.CommonUI.ShowFailedUIText("MainPanelService_CoolTime");
            return;
        }
        m_coolTime ??= ObjectPoolEx<CoolTime>.Get();
        m_coolTime.coolTime = EQUIP_INFO_SECONDS;
        m_coolTime.Start();
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_GET_OTHER_EQUIP_INFO, VarStore.CreateVarStore().AddInt64(varStore.GetInt64()).AddInt64(varStore.GetInt64()));
    }
}
