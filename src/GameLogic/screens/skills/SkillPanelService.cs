using GameLogic.Server;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Keeps the skill sheet up to date while assist skills come and go.</summary>
public class SkillPanelService : PanelService<SkillPanel>
{
    private long m_uniqueId;

    protected override SkillPanel? ShowPanel(VarStore? varStore)
    {
        m_uniqueId = varStore?.GetInt64(0) ?? 0L;
        return base.ShowPanel(varStore);
    }

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<SkillPanelService>());
        On(BaseIPanel.PANELEVENT_SHOW, _ => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_REQUEST_ITEM_INFO, VarStore.CreateVarStore().AddInt64(m_uniqueId)));
        On(SkillPanel.SELECT_BOX_EVENT, static store => API.UIService.Open<AssistSkillSelectPanelService>(store));
        On(NetEventId.SERVER_CLIENT_REQUEST_ITEM_INFO, OnRecivedItemInfoHandler);
        On(NetEventId.SERVER_CLIENT_DISMANTLE_SKILL, store => m_panel?.DismantleSkill(store));
        On(NetEventId.SERVER_CLIENT_MOSAIC_SKILL, store => m_panel?.MosaicSkill(store));
    }

    private void OnRecivedItemInfoHandler(VarStore varStore)
    {
        if ((ItemType)varStore.GetInt(0) == ItemType.MainSkill)
        {
            m_panel?.SetSkillInfo(varStore);
        }
    }
}
