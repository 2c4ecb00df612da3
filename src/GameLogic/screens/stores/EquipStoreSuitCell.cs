namespace GameLogic.Screens;

/// <summary>A whole suit for sale.</summary>
public class EquipStoreSuitCell : EquipStoreCell
{
    /// <summary>In the order of the kinds of equipment.</summary>
    private static readonly string[] s_slots = ["Weapon", "Helmet", "Gloves", "Clothes", "Shoes", "Necklace"];

    private readonly VarStore?[] m_equips = new VarStore?[6];
    private readonly CRawImage?[] m_equipIcon = new CRawImage?[6];
    private readonly CImage?[] m_qualityBG = new CImage?[6];

    public override void Init()
    {
        base.Init();
        for (int i = 0; i < s_slots.Length; i++)
        {
            int slot = i;
            string path = "Equip/" + s_slots[i];
            m_equipIcon[i] = GetChild<CRawImage>(path + "/Icon");
            m_qualityBG[i] = GetChild<CImage>(path);
            BindButtonClick(path, () => ShowTip(m_equips[slot]));
        }
    }

    public override void SetData(object? data)
    {
        // A refresh brings the next suit without ClearData, and it may leave slots empty.
        Empty();
        base.SetData(data);
        if (m_storeInfo is not { } offer)
        {
            return;
        }
        foreach (string itemId in offer.equipID)
        {
            VarStore preview = ItemUtils.GetItemInfo(itemId);
            if (API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(itemId) is not { equipType: >= 0 and < 6 } info)
            {
                preview.Destroy();
                continue;
            }
            ShowPiece(preview, m_equipIcon[info.equipType], m_qualityBG[info.equipType]);
            m_equips[info.equipType]?.Destroy();
            m_equips[info.equipType] = preview;
        }
        string classify = StringUtils.ToStringNonAlloc(offer.classify);
        Write("EquipClassify" + classify, "EquipClassifyDesc" + classify);
    }

    public override void ClearData()
    {
        Empty();
        base.ClearData();
    }

    public override void Destroy()
    {
        GiveBack();
        base.Destroy();
    }

    private void Empty()
    {
        GiveBack();
        for (int i = 0; i < s_slots.Length; i++)
        {
            if (m_equipIcon[i] != null)
            {
                m_equipIcon[i]!.Clear();
            }
            if (m_qualityBG[i] != null)
            {
                m_qualityBG[i]!.ChangeSprite("Bag_Normal");
            }
        }
    }

    private void GiveBack()
    {
        Array.ForEach(m_equips, static preview => preview?.Destroy());
        Array.Clear(m_equips);
    }
}
