using GameLogic.Server;

namespace GameLogic.Screens;

/// <summary>A piece of equipment in the bag, to put on or to sell.</summary>
public class EquipTipBagPanel : EquipTipBasePanel
{
    /// <summary>The player sells the piece: int ItemType, int64 unique id.</summary>
    public const int SELL_SELECTED_EQUIP = 1003;

    /// <summary>From this quality on the player is asked before a sale.</summary>
    private const int RARE = 2;

    private readonly Question m_question = new();
    private CButton? m_btnUse;
    private CanvasGroup? m_useFade;
    private CButton? m_btnSell;
    private CButton? m_btnShare;

    public EquipTipBagPanel() : base("EquipTipBagPanel")
    {
    }

    public override void OnStart()
    {
        base.OnStart();
        m_btnUse = BindButtonClick("Root/BtnUse", OnClickBtnUseHandler);
        m_useFade = GetChild<CanvasGroup>("Root/BtnUse");
        m_btnSell = BindButtonClick("Root/BtnSell", OnClickBtnSellHandler);
        m_btnShare = BindButtonClick("Root/BtnShare", OnClickBtnShareHandler);
        // There is nothing to do before the server has answered.
        UGUIUtility.SetActive(m_btnUse, false);
        UGUIUtility.SetActive(m_btnSell, false);
        UGUIUtility.SetActive(m_btnShare, false);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        UnBindButtonClick(m_btnUse, OnClickBtnUseHandler);
        UnBindButtonClick(m_btnSell, OnClickBtnSellHandler);
        UnBindButtonClick(m_btnShare, OnClickBtnShareHandler);
    }

    public override void SetEquipInfo(Equip equip, bool showUseBtn, bool showOffBtn, int alignStyle, bool maskEnabel)
    {
        base.SetEquipInfo(equip, showUseBtn, showOffBtn, alignStyle, maskEnabel);
        // A piece that the tables have no longer can only be sold.
        UGUIUtility.SetActive(m_btnUse, showUseBtn && m_equipInfo is not null);
        ControlFade.SetUseful(m_useFade, UnitManager.Ins.playerProp?.level >= m_equipInfo?.level);
        UGUIUtility.SetActive(m_btnSell, !showUseBtn);
        UGUIUtility.SetActive(m_btnShare, m_equipInfo is not null);
    }

    private void OnClickBtnUseHandler() => TellItem(USE_EQUIP_EVENT);

    private void OnClickBtnSellHandler()
    {
        if (m_equip is not { } equip)
        {
            return;
        }
        if (m_equipInfo is { quality: < RARE })
        {
            TellItem(SELL_SELECTED_EQUIP);
            return;
        }
        // By the time of the answer the tip may show another piece.
        (ItemType itemType, long uniqueId) = (equip.itemType, equip.uniqueId);
        string question = API.Text.GetUIString("EquipTipBagPanel_Sure_Sell", [m_equipInfo is null ? equip.itemId : NameKey]);
        m_question.Ask(uniqueId, question, () => DispatchEvent(SELL_SELECTED_EQUIP, VarStore.CreateVarStore().AddEnum(itemType).AddInt64(uniqueId)));
    }
}
