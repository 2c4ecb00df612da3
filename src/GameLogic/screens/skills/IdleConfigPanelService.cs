namespace GameLogic.Screens;

/// <summary>Keeps the idle skills up to date and saves how often they are cast.</summary>
public class IdleConfigPanelService : PanelService<IdleConfigPanel>
{
    protected override IdleConfigPanel? ShowPanel(VarStore? varStore) => base.ShowPanel(null);

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<IdleConfigPanelService>());
        On(IdleConfigPanel.IDLE_SKILL_SELECTED, static store => API.UIService.Open<MainSkillSelectPanelService>(store));
        On(IdleConfigPanel.IDLE_SKILL_SAVE, static store => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_UPDATE_SKILL_INFO, store.Clone()));
        On(GameEventId.SKILL_INFO_ADD, OnAddedHandler);
        On(GameEventId.SKILL_INFO_REMOVE, OnRefreshHandler);
        On(GameEventId.SKILL_PROP_UPDATE_ALL, OnRefreshHandler);
        On(NetEventId.SERVER_CLIENT_UPDATE_SKILL_COOLTIME_INFO, OnSavedHandler);
    }

    private void OnSavedHandler(VarStore varStore)
    {
        m_panel?.RefreshIntervals();
        API.CommonUI.ShowSucceedUIText("IdleConfigPanel_Save");
    }

    private void OnAddedHandler(VarStore varStore)
    {
        API.Sound.PlayOneShot(SkillPanelService.INLAY_SOUND);
        OnRefreshHandler(varStore);
    }

    private void OnRefreshHandler(VarStore varStore)
    {
        if (m_panel is { started: true } panel)
        {
            panel.RefreshSkillGroup();
        }
    }
}
