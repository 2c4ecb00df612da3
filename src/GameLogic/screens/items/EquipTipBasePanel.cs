using System.Numerics;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>A tip about one piece of equipment: what it is, what it gives, and where on the screen it stands.</summary>
public abstract partial class EquipTipBasePanel(string strPrefabId) : SharpIPanel(strPrefabId)
{
    // The player wants to put the piece on or take it off: int ItemType, int64 unique id.
    public static readonly int USE_EQUIP_EVENT = 1000;
    public static readonly int UN_USE_EQUIP_EVENT = 1001;

    /// <summary>The player wants to show the piece in the chat: string link.</summary>
    public const int SHARE_EQUIP_INFO = 1002;

    /// <summary>From the side of the screen to the middle of the tip, and how far above the middle it stands.</summary>
    private static readonly Vector2 s_place = new(275f, 32f);

    private RectTransform? m_tranRoot;
    private CRaycast? m_btnMaskRaycast;
    private CButton? m_btnMask;

    /// <summary>Where the shown piece is worn.</summary>
    public EquipType equipType { get; private set; }

    /// <summary>The shown piece, which belongs to the panel.</summary>
    protected Equip? m_equip { get; private set; }

    /// <summary>Its row; none when the tables have no such piece.</summary>
    protected EquipmentInfo? m_equipInfo { get; private set; }

    /// <summary>What the piece is called. One that the tables have no longer is called by its id.</summary>
    protected string equipName => m_equipInfo is null ? m_equip!.itemId : API.Text.GetUIString(NameKey);

    protected string NameKey => m_equip!.itemId + "_Name";

    public override void OnStart()
    {
        m_tranRoot = GetChild<RectTransform>("Root");
        FindTexts();
        m_btnMaskRaycast = GetChild<CRaycast>("Root/EquipTip/btnMask");
        m_btnMask = BindButtonClick("Root/EquipTip/btnMask", OnClickCloseHandler);
        base.OnStart();
    }

    public override void OnDestroy()
    {
        m_equipInfo = null;
        ReleaseEquip();
        UnBindButtonClick(m_btnMask, OnClickCloseHandler);
        base.OnDestroy();
    }

    /// <summary>Shows the piece whose record begins at the store's cursor.</summary>
    public void SetEquipInfo(VarStore store, bool showUseBtn, bool showOffBtn, int alignStyle, bool maskEnabel)
    {
        Equip equip = ObjectPoolEx<Equip>.Get();
        equip.ReadStore(store);
        SetEquipInfo(equip, showUseBtn, showOffBtn, alignStyle, maskEnabel);
    }

    /// <summary>Shows a piece, which belongs to the panel from now on.</summary>
    /// <param name="alignStyle">See <see cref="SetAlignStyle"/>.</param>
    /// <param name="maskEnabel">Whether a tap beside the tip closes it; else it goes through to what lies there.</param>
    public virtual void SetEquipInfo(Equip equip, bool showUseBtn, bool showOffBtn, int alignStyle, bool maskEnabel)
    {
        if (m_equip != equip)
        {
            ReleaseEquip();
        }
        m_equip = equip;
        SetBuffProp(equip);
        SetPlace(alignStyle, maskEnabel);
        m_equipInfo = API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(equip.itemId);
        if (m_equipInfo is null)
        {
            SetUnknown(equip);
        }
        else
        {
            SetBaseInfo(m_equipInfo);
        }
    }

    /// <summary>Puts the card where it belongs, also before there is anything on it.</summary>
    /// <inheritdoc cref="SetEquipInfo(Equip, bool, bool, int, bool)"/>
    public void SetPlace(int alignStyle, bool maskEnabel)
    {
        SetAlignStyle(alignStyle);
        SetMask(maskEnabel);
    }

    /// <summary>Moves the tip to the left (1), to the right (2) or into the middle.</summary>
    public virtual void SetAlignStyle(int align)
    {
        if (m_tranRoot == null)
        {
            return;
        }
        switch (align)
        {
            case TipUtils.ALIGN_LEFT:
                UGUIUtility.SetAlignStyle(m_tranRoot, AlignType.Left, AlignType.Left, s_place);
                break;
            case TipUtils.ALIGN_RIGHT:
                UGUIUtility.SetAlignStyle(m_tranRoot, AlignType.Right, AlignType.Right, s_place with { X = -s_place.X });
                break;
            default:
                UGUIUtility.SetAlignStretch(m_tranRoot);
                break;
        }
    }

    /// <summary>Lets a tap beside the tip close it, and darkens what lies there; or neither.</summary>
    protected void SetMask(bool isEnabled)
    {
        UGUIUtility.SetActive(m_btnMask, isEnabled);
        if (m_btnMaskRaycast != null)
        {
            m_btnMaskRaycast.IsRaycastTarget = isEnabled;
        }
    }

    /// <summary>Raises an event with what the game's server needs to know of the shown piece.</summary>
    protected void TellItem(int eventId)
    {
        if (m_equip is not null)
        {
            DispatchEvent(eventId, VarStore.CreateVarStore().AddEnum(m_equip.itemType).AddInt64(m_equip.uniqueId));
        }
    }

    protected void OnClickBtnShareHandler()
    {
        if (m_equip is not null)
        {
            string link = $"<link={UnitManager.Ins.player!.unitId},{m_equip.uniqueId}><b><u>[{equipName}]</u></b></link>";
            DispatchEvent(SHARE_EQUIP_INFO, VarStore.CreateVarStore().AddString(link));
        }
    }

    private void OnClickCloseHandler() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);

    private void ReleaseEquip()
    {
        if (m_equip is not null)
        {
            ObjectPoolEx<Equip>.Release(m_equip);
            m_equip = null;
        }
    }
}
