using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Lets the player choose the main skill of a slot.</summary>
public class MainSkillSelectPanelService : PanelService<MainSkillSelectPanel>
{
    private int m_index = -1;
    private long m_uniqueId;

    protected override MainSkillSelectPanel? ShowPanel(VarStore? varStore)
    {
        (m_index, m_uniqueId) = (varStore!.GetInt(0), varStore.GetInt64(1));
        return base.ShowPanel(null);
    }

    protected override void Listen()
    {
        On(NetEventId.SERVER_CLIENT_REQUEST_ALL_MAIN_SKILL, OnQuestMainSkillAllHandler);
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<MainSkillSelectPanelService>());
        On(BaseIPanel.PANELEVENT_SHOW, static _ => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_REQUEST_ALL_MAIN_SKILL, null));
        On(SkillSelectCell.SKILLSELECTCELL_USE_EVENT, store => Ask(NetEventId.CLIENT_SERVER_USE_SKILL_INFO, store));
        On(SkillSelectCell.SKILLSELECTCELL_UNUSE_EVENT, store => Ask(NetEventId.CLIENT_SERVER_UN_USE_SKILL_INFO, store));
    }

    private void Ask(NetEventId request, VarStore varStore) => API.NetEvent.SendAsync(request, varStore.Clone().AddInt(m_index));

    private void OnQuestMainSkillAllHandler(VarStore varStore)
    {
        List<SkillItemBase> items = [];
        for (int count = varStore.GetInt(); count > 0; count--)
        {
            MainSkillItem item = new();
            item.ReadStore(varStore);
            items.Add(item);
        }
        m_panel?.SetSkillInfos(items, m_uniqueId);
    }
}
