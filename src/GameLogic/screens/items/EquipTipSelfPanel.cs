/*
 * Shows a worn piece with buttons to take it off and to share it, both hidden until SetEquipInfo
 * has filled the card. Through overrides it adds a worn mark to the name, uses one legend text for
 * all unique pieces and leaves the level colour alone.
 */
namespace GameLogic.Screens;

/// <summary>A piece of equipment that the hero wears.</summary>
public class EquipTipSelfPanel : EquipTipBasePanel
{
    private CButton? m_btnUnUse;
    private CButton? m_btnShare;

    public EquipTipSelfPanel() : base("EquipTipSelfPanel")
    {
    }

    public override void OnStart()
    {
        base.OnStart();
        m_btnUnUse = BindButtonClick("Root/BtnUnUse", OnClickBtnDiscardHandler);
        m_btnShare = BindButtonClick("Root/BtnShare", OnClickBtnShareHandler);
        // There is nothing to do before the server has answered.
        UGUIUtility.SetActive(m_btnUnUse, false);
        UGUIUtility.SetActive(m_btnShare, false);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        UnBindButtonClick(m_btnUnUse, OnClickBtnDiscardHandler);
        UnBindButtonClick(m_btnShare, OnClickBtnShareHandler);
    }

    public override void SetEquipInfo(Equip equip, bool showUseBtn, bool showOffBtn, int alignStyle, bool maskEnabel)
    {
        // Must come first, because it looks up the m_equipInfo that decides below whether sharing
        // is offered.
        base.SetEquipInfo(equip, showUseBtn, showOffBtn, alignStyle, maskEnabel);
        UGUIUtility.SetActive(m_btnUnUse, showOffBtn);
        UGUIUtility.SetActive(m_btnShare, m_equipInfo is not null);
    }

    public override void SetBaseInfo(EquipmentInfo info)
    {
        base.SetBaseInfo(info);
        // Replaces the plain name that the base method has just written; a piece without a row
        // does not get here and shows its bare id.
        Write(m_txtName, equipName + API.Text.GetUIString("EquipTipEquipped"));
    }

    protected override string GetLegend(EquipmentInfo info) => API.Text.GetUIString("EquipLegend_Desc");

    /// <summary>Nothing to warn of: he wears it, so his level is high enough.</summary>
    protected override void SetLevelColor(int level)
    {
    }

    private void OnClickBtnDiscardHandler() => TellItem(UN_USE_EQUIP_EVENT);
}
