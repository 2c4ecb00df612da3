using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Keeps the skill sheet up to date while assist skills come and go.</summary>
public class SkillPanelService : PanelService<SkillPanel>
{
    /// <summary>Played when a skill has been put into a slot or inlaid into another skill.</summary>
    [RowOf(typeof(SoundInfo))] public const int INLAY_SOUND = 10023;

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
        On(GameEventId.BAG_DATA_REFREASH, _ => CloseIfGone());
        On(NetEventId.SERVER_CLIENT_REQUEST_ITEM_INFO, store => SheetOf(store)?.SetSkillInfo(store));
        On(NetEventId.SERVER_CLIENT_DISMANTLE_SKILL, store => SheetOf(store)?.DismantleSkill(store));
        On(NetEventId.SERVER_CLIENT_MOSAIC_SKILL, OnMosaicSkillHandler);
    }

    private void OnMosaicSkillHandler(VarStore varStore)
    {
        API.Sound.PlayOneShot(INLAY_SOUND);
        SheetOf(varStore)?.MosaicSkill(varStore);
    }

    /// <summary>Closes the sheet of a skill that the player no longer has.</summary>
    private void CloseIfGone()
    {
        if (!API.DataService.bagData!.GetSkillItem().Exists(skill => skill.uniqueId == m_uniqueId))
        {
            API.UIService.Close<AssistSkillSelectPanelService>();
            API.UIService.Close<SkillPanelService>();
        }
    }

    /// <summary>The panel; null when the record is that of another item, such as a skill that the player has just sold.</summary>
    private SkillPanel? SheetOf(VarStore varStore) => varStore.GetInt64(1) == m_uniqueId ? m_panel : null;
}
