/*
 * Holds what the cells of the equipment shop share: the texts, the price, the buy button and the
 * drawing of a single piece. SetData only keeps the offer; Write and ShowPiece are there for
 * derived cells to fill the row with. A tap on the button sends the kept offer on as an event.
 */
namespace GameLogic.Screens;

/// <summary>An offer of the equipment shop, with a look at each piece.</summary>
public abstract class EquipStoreCell : SharpScrollCell
{
    private CText? m_txtTitle;
    private CText? m_txtDesc;
    private CText? m_txtPrice;
    private CButton? m_btnBuy;

    protected EquipStoreInfo? m_storeInfo { get; private set; }

    public override void Init()
    {
        base.Init();
        m_txtTitle = GetChild<CText>("txtTitle");
        m_txtDesc = GetChild<CText>("Desc");
        m_txtPrice = GetChild<CText>("txtPrice");
        m_btnBuy = BindButtonClick("btnBuy", OnClickBuyHandler);
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        // Data of another type gives null, and Write must not be called then, as it reads the
        // price from here.
        m_storeInfo = data as EquipStoreInfo;
    }

    public override void Destroy()
    {
        UnBindButtonClick(m_btnBuy, OnClickBuyHandler);
        base.Destroy();
    }

    protected static void ShowPiece(VarStore preview, CRawImage? icon, CImage? ground)
    {
        Equip equip = ObjectPoolEx<Equip>.Get();
        equip.ReadStore(preview);
        // Reading has moved the position on; back at 0, the same preview can be read again.
        preview.position = 0;
        EquipmentInfo? info = API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(equip.itemId);
        // The piece was needed only for its itemId, so it goes back to the pool at once and must
        // not be used below; info was looked up separately.
        ObjectPoolEx<Equip>.Release(equip);
        UGUIUtility.SetRawImage(icon, API.Asset.GetPath(info?.icon ?? ""));
        if (ground != null)
        {
            ground.ChangeSprite(BoxItem.GetGround(info?.quality));
        }
    }

    protected static void ShowTip(VarStore? preview)
    {
        if (preview is not null)
        {
            // Rewound before use as well, so the tip does not depend on who read the preview last.
            preview.position = 0;
            API.Tip.ShowStoreEquipTip(preview);
        }
    }

    /// <summary>
    /// Takes the keys of the texts, not the texts themselves. The price goes both into the label
    /// and to the PriceFade on the button.
    /// </summary>
    protected void Write(string title, string description)
    {
        SkillTexts.Write(m_txtTitle, API.Text.GetUIString(title));
        SkillTexts.Write(m_txtDesc, API.Text.GetUIString(description));
        SkillTexts.Write(m_txtPrice, API.Text.GetUIString("EquipStorePanel_Price", [StringUtils.ToStringNonAlloc(m_storeInfo!.price)]));
        GetChild<PriceFade>("btnBuy")!.SetPrice(m_storeInfo.price);
    }

    private void OnClickBuyHandler() => DispatchEvent(CELL_SELECT_EVENT, VarStore.CreateVarStore().AddObject(m_storeInfo));
}
