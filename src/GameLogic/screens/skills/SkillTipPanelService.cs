using GameLogic.Server;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Asks what the player's skill is like, and does with it what he wants.</summary>
public class SkillTipPanelService : PanelService<SkillTipPanel>
{
    private long m_uniqueId;

    /// <summary>Goes on to another skill: int64 item.</summary>
    public void SetSkillInfo(VarStore varStore)
    {
        m_uniqueId = varStore.GetInt64();
        if (m_panel is { } panel && panel.IsShow())
        {
            GetSkillInfo(m_uniqueId);
        }
    }

    public void GetSkillInfo(long uniqueId) => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_REQUEST_ITEM_INFO, VarStore.CreateVarStore().AddInt64(uniqueId));

    protected override SkillTipPanel? ShowPanel(VarStore? varStore)
    {
        m_uniqueId = varStore?.GetInt64(0) ?? 0L;
        return base.ShowPanel(varStore);
    }

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, static _ => API.UIService.Close<SkillTipPanelService>());
        On(BaseIPanel.PANELEVENT_SHOW, _ => GetSkillInfo(m_uniqueId));
        On(SkillTipBasePanel.SKILL_ENHANCE_EVENT, static store => API.UIService.Open<SkillPanelService>(store));
        On(SkillTipBasePanel.SKILL_SELL_EVENT, static store =>
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_SELL_BAG_SINGLE_ITEM, VarStore.CreateVarStore().AddInt(store.GetInt()).AddInt64(store.GetInt64())));
        On(NetEventId.SERVER_CLIENT_REQUEST_ITEM_INFO, OnRecivedItemInfoHandler);
    }

    private void OnRecivedItemInfoHandler(VarStore varStore)
    {
        if ((ItemType)varStore.GetInt(0) is ItemType.MainSkill or ItemType.AssistSkill)
        {
            m_panel?.SetSkillInfo(varStore);
        }
    }
}
