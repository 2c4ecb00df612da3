using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Lets the player choose the assist skill for a place of a main skill. The skill sheet hears how it went.</summary>
public class AssistSkillSelectPanelService : PanelService<AssistSkillSelectPanel>
{
    private int m_place;
    private long m_mainskillUid;

    protected override AssistSkillSelectPanel? ShowPanel(VarStore? varStore)
    {
        (m_place, m_mainskillUid) = (varStore!.GetInt(0), varStore.GetInt64(1));
        return base.ShowPanel(varStore);
    }

    protected override void Listen()
    {
        On(NetEventId.SERVER_CLIENT_REQUEST_ALL_ASSIST_SKILL, OnQuestAssistSkillAllHandler);
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<AssistSkillSelectPanelService>());
        On(BaseIPanel.PANELEVENT_SHOW, _ => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_REQUEST_ALL_ASSIST_SKILL, VarStore.CreateVarStore().AddInt64(m_mainskillUid).AddInt(m_place)));
        On(SkillSelectCell.SKILLSELECTCELL_USE_EVENT, static store => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_MOSAIC_SKILL, store.Clone()));
        On(SkillSelectCell.SKILLSELECTCELL_UNUSE_EVENT, static store => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_DISMANTLE_SKILL, store.Clone()));
    }

    private void OnQuestAssistSkillAllHandler(VarStore varStore)
    {
        List<SkillItemBase> items = [];
        for (int count = varStore.GetInt(); count > 0; count--)
        {
            AssistSkillItem item = new();
            item.ReadStore(varStore);
            items.Add(item);
        }
        m_panel?.SetSkillInfos(items);
    }
}
