namespace GameLogic.Screens;

/// <summary>A single piece for sale.</summary>
public class EquipStoreSingleCell : EquipStoreCell
{
    private CRawImage? m_rawIcon;
    private CImage? m_qualityBG;
    private CButton? m_btnEquip;
    private VarStore? m_varStore;

    public override void Init()
    {
        base.Init();
        m_rawIcon = GetChild<CRawImage>("Equip/Icon");
        m_qualityBG = GetChild<CImage>("Equip");
        m_btnEquip = BindButtonClick("Equip", OnClickEquipHandler);
    }

    public override void SetData(object? data)
    {
        GiveBack();
        base.SetData(data);
        if (m_storeInfo is { equipID: [string itemId, ..] })
        {
            m_varStore = ItemUtils.GetItemInfo(itemId);
            ShowPiece(m_varStore, m_rawIcon, m_qualityBG);
            Write(itemId + "_Name", itemId + "_Desc");
        }
    }

    public override void ClearData()
    {
        GiveBack();
        base.ClearData();
    }

    public override void Destroy()
    {
        GiveBack();
        UnBindButtonClick(m_btnEquip, OnClickEquipHandler);
        base.Destroy();
    }

    private void GiveBack()
    {
        m_varStore?.Destroy();
        m_varStore = null;
    }

    private void OnClickEquipHandler() => ShowTip(m_varStore);
}
