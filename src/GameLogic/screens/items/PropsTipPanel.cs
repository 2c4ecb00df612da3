/*
 * Shows one bag item with its name, level, quality, price and description, and passes the player's
 * choice on as an event. OnStart collects the widgets and takes the BoxItem, OnShow reads the item
 * from the store through SetPropInfo, and OnHide drops the item and gives the box back. The panel
 * sends nothing to the server itself: its buttons only dispatch, and m_item is the shared state
 * that says which item is meant.
 */
using GameLogic.Server;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Something in the bag that can be used up.</summary>
public class PropsTipPanel : SharpIPanel
{
    // The player uses or sells the item: int ItemType, int64 unique id.
    public static readonly int USE_PROPS_EVENT = StringHash.Of("PropsTipPanel_Use_Props_Event");
    public static readonly int SELL_PROPS_EVENT = StringHash.Of("PropsTipPanel_Sell_Props_Event");

    private BoxItem? m_boxItem;
    private CText? m_txtName;
    private CText? m_txtLevel;
    private CText? m_txtQuality;
    private CText? m_txtPrice;
    private CText? m_txtDesc;
    private CImage? m_quality;
    private CButton? m_btnBtnUse;
    private CButton? m_btnBtnSell;
    private CButton? m_btnMask;
    private CItem? m_item;

    public PropsTipPanel() : base("PropsTipPanel")
    {
    }

    public override void OnStart()
    {
        m_boxItem = BoxItem.Take(GetGameObject("Root/Box"));
        m_txtName = GetChild<CText>("Root/Name");
        m_txtLevel = GetChild<CText>("Root/Level");
        m_txtQuality = GetChild<CText>("Root/Quality");
        m_txtPrice = GetChild<CText>("Root/Price");
        m_txtDesc = GetChild<CText>("Root/Desc");
        m_quality = GetChild<CImage>("Root/background/quality");
        m_btnBtnUse = BindButtonClick("Root/BtnUse", OnClickBtnUseHandler);
        m_btnBtnSell = BindButtonClick("Root/BtnSell", OnClickBtnSellHandler);
        m_btnMask = BindButtonClick("Root/btnMask", OnClickBtnMaskHandler);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        SetPropInfo(varStore);
    }

    public override void OnHide()
    {
        // From here on TellItem does nothing, so a late click cannot name an item that is no
        // longer shown.
        m_item = null;
        base.OnHide();
        BoxItem.GiveBack(ref m_boxItem);
    }

    public override void OnDestroy()
    {
        UnBindButtonClick(m_btnBtnUse, OnClickBtnUseHandler);
        UnBindButtonClick(m_btnBtnSell, OnClickBtnSellHandler);
        UnBindButtonClick(m_btnMask, OnClickBtnMaskHandler);
        base.OnDestroy();
    }

    /// <summary>Shows the item at the store's cursor. One that the tables have no longer is called by its id and can only be sold.</summary>
    public void SetPropInfo(VarStore store)
    {
        // Anything but a CItem becomes null here; then both buttons are hidden, the texts are
        // emptied and the box is cleared.
        m_item = store.GetObject() as CItem;
        PropsInfo? info = m_item is null ? null : API.Serializer.GetSerializer<PropsSerializer>()!.GetPropsInfo(m_item.itemId);
        // Some things can only be sold.
        UGUIUtility.SetActive(m_btnBtnUse, info is { useType: (byte)ServerPropsInfo.UseType.CREATE_EQUIP });
        // Needs only the item, not its row, unlike use, which is offered for the CREATE_EQUIP type
        // alone.
        UGUIUtility.SetActive(m_btnBtnSell, m_item is not null);
        // Three cases: with a row the name from the UI texts, without one the item id, and without
        // an item an empty text.
        m_txtName!.text = info is null ? m_item?.itemId ?? "" : API.Text.GetUIString(info.propsID + "_Name");
        m_txtLevel!.text = info is null ? "" : API.Text.GetUIString("PropsLevel_Name", [$"{info.level}"]);
        m_txtQuality!.text = info is null ? "" : API.Text.GetUIString("PropsQuality_Name", [API.Text.GetUIString($"PropsQualityLv{info.quality}")]);
        m_txtDesc!.text = info is null ? "" : API.Text.GetUIString(info.propsID + "_Desc");
        m_txtPrice!.text = info is null ? "" : API.Text.GetUIString("PropsPrice_Name", [$"{info.sellPrice}"]);
        // No row, quality 0 and unknown values all end at Equip_Normal, so the frame of the item
        // shown before is always replaced.
        m_quality!.ChangeSprite(info?.quality switch { 1 => "Equip_Magic", 2 => "Equip_Rare", 3 => "Equip_Unique", _ => "Equip_Normal" });
        if (m_item is null)
        {
            m_boxItem?.Clear();
        }
        else
        {
            m_boxItem?.Show(m_item, null);
        }
    }

    private void OnClickBtnUseHandler() => TellItem(USE_PROPS_EVENT);

    private void OnClickBtnSellHandler() => TellItem(SELL_PROPS_EVENT);

    private void OnClickBtnMaskHandler() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);

    private void TellItem(int eventId)
    {
        if (m_item is not null)
        {
            // Type before id is the order in which a listener has to read them.
            DispatchEvent(eventId, VarStore.CreateVarStore().AddInt((int)m_item.itemType).AddInt64(m_item.uniqueId));
        }
    }
}
