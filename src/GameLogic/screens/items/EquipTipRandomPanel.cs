namespace GameLogic.Screens;

/// <summary>A piece of equipment that has just come out of a casket. The attributes of good ones roll for a moment.</summary>
public class EquipTipRandomPanel : EquipTipBasePanel
{
    /// <summary>The player takes the piece: int64 unique id.</summary>
    public static readonly int CLICK_ACCEPT_EQUIP_EVENT = StringHash.Of("CLICK_ACCEPT_EQUIP_EVENT");

    /// <summary>From this quality on the attributes roll.</summary>
    private const int RARE = 2;

    private const float ROLL_SECONDS = 0.1f;
    private const int ROLLS = 15;

    private CButton? m_btnAccept;
    private Timer? m_timer;

    /// <summary>What has really come out. It belongs to the panel, from the end of the roll on as the shown piece.</summary>
    private Equip? m_originalEquip;

    public EquipTipRandomPanel() : base("EquipTipRandomPanel")
    {
    }

    public override void OnStart()
    {
        base.OnStart();
        m_btnAccept = BindButtonClick("Root/BtnAccept", OnClickBtnAcceptHandler);
        UGUIUtility.SetActive(m_btnAccept, false);
        SetMask(false);
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        m_originalEquip = ObjectPoolEx<Equip>.Get();
        m_originalEquip.ReadStore(varStore);
        if (API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(m_originalEquip.itemId) is not { quality: >= RARE })
        {
            SetEquipInfo(m_originalEquip);
            return;
        }
        m_timer = Timer.Get();
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, OnTimerUpdateHandler);
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_COMPLETE, OnTimerCompleteHandler);
        m_timer.Init(ROLL_SECONDS, ROLLS);
        m_timer.Start();
    }

    public override void OnHide()
    {
        base.OnHide();
        if (m_timer is not null)
        {
            Timer.Release(m_timer);
            m_timer = null;
        }
        if (m_originalEquip is not null && m_originalEquip != m_equip)
        {
            ObjectPoolEx<Equip>.Release(m_originalEquip);
        }
        m_originalEquip = null;
        UnBindButtonClick(m_btnAccept, OnClickBtnAcceptHandler);
    }

    private void SetEquipInfo(Equip equip)
    {
        SetEquipInfo(equip, false, false, 0, false);
        UGUIUtility.SetActive(m_btnAccept, true);
    }

    private void OnTimerUpdateHandler(VarStore varStore)
    {
        VarStore rolled = ItemUtils.GetItemInfo(m_originalEquip!.itemId);
        SetEquipInfo(rolled, false, false, 0, false);
        rolled.Destroy();
    }

    private void OnTimerCompleteHandler(VarStore varStore) => SetEquipInfo(m_originalEquip!);

    private void OnClickBtnAcceptHandler()
    {
        if (m_originalEquip is not null)
        {
            DispatchEvent(CLICK_ACCEPT_EQUIP_EVENT, VarStore.CreateVarStore().AddInt64(m_originalEquip.uniqueId));
        }
    }
}
