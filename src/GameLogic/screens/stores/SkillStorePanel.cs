using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>The skill shop: main skills and assist skills, each in groups.</summary>
public class SkillStorePanel() : SharpIPanel("SkillStorePanel")
{
    /// <summary>The player wants to buy: object SItemStoreInfo.</summary>
    public const int BUY_SITEM_STORE = 1000;

    /// <summary>A number that no group has.</summary>
    private const int NO_CLASSIFY = int.MinValue;

    private List<SItemStoreInfo> m_sItemStores = [];
    private SharpLoopVerticalRect? m_loopSingleLoopScrollRect;
    private SharpLoopHorizontalRect? m_loopTagLoopScrollRect;
    private CToggleGroup? m_tgpClassify;
    private CToggleGroup? m_tgpTag;
    private CButton? m_btnClose;
    private ToggleType m_toggleType = ToggleType.None;
    private int m_toggleClassify;
    private Timer? m_timer;

    public enum ToggleType
    {
        None = -1,
        Main,
        Assist,
    }

    public override void OnStart()
    {
        m_sItemStores = [];
        m_loopSingleLoopScrollRect = GetChild<SharpLoopVerticalRect>("Root/background/SingleLoopScrollRect")!;
        m_loopSingleLoopScrollRect.AddEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnBuyHandler);
        m_loopSingleLoopScrollRect.SetCellClass<SkillStoreSingleCell>();
        m_btnClose = BindButtonClick("Root/background/btnClose", OnClickCloseHandler);
        m_loopTagLoopScrollRect = GetChild<SharpLoopHorizontalRect>("Root/background/TagLoopScrollRect")!;
        m_loopTagLoopScrollRect.SetCellClass<SkillTagCell>();
        m_tgpClassify = GetChild<CToggleGroup>("Root/background/TagLoopScrollRect/Content")!;
        m_tgpClassify.OnNotifyToggleOnEvent.Add(OnToggleClassifyHandler);
        m_tgpTag = GetChild<CToggleGroup>("Root/Tag")!;
        m_tgpTag.OnNotifyToggleOnEvent.Add(OnToggleTagHandler);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        m_tgpTag!.SelectedIndex((int)ToggleType.Main);
    }

    public override void OnHide()
    {
        base.OnHide();
        ReleaseTimer();
        m_sItemStores.Clear();
    }

    public override void OnDestroy()
    {
        if (m_tgpTag != null)
        {
            m_loopSingleLoopScrollRect!.RemoveEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnBuyHandler);
            m_tgpClassify!.OnNotifyToggleOnEvent.Remove(OnToggleClassifyHandler);
            m_tgpTag.OnNotifyToggleOnEvent.Remove(OnToggleTagHandler);
        }
        UnBindButtonClick(m_btnClose, OnClickCloseHandler);
        base.OnDestroy();
    }

    private void OnToggleTagHandler(CToggle toggle)
    {
        ToggleType type = (ToggleType)toggle.ToggleIndex;
        if (type == m_toggleType || type is not (ToggleType.Main or ToggleType.Assist))
        {
            return;
        }
        SItemStoreSerializer store = API.Serializer.GetSerializer<SItemStoreSerializer>()!;
        (m_toggleType, m_toggleClassify) = (type, NO_CLASSIFY);
        m_loopTagLoopScrollRect!.SetObjectsToFill(type == ToggleType.Main ? store.GetMainClassify() : store.GetAssistClassify());
        m_loopTagLoopScrollRect.RefreshCells(true);
        ReleaseTimer();
        m_timer = Timer.Get();
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_COMPLETE, OnTimerCompleteHandler);
        m_timer.Init(0.1f, 1);
        m_timer.Start();
    }

    private void OnTimerCompleteHandler(VarStore varStore)
    {
        ReleaseTimer();
        m_tgpClassify!.SetIndex(1);
    }

    private void OnToggleClassifyHandler(CToggle toggle)
    {
        int classify = toggle.ToggleIndex;
        if (m_toggleType == ToggleType.None || classify == m_toggleClassify)
        {
            return;
        }
        SItemStoreSerializer store = API.Serializer.GetSerializer<SItemStoreSerializer>()!;
        m_sItemStores.Clear();
        m_sItemStores.AddRange((m_toggleType == ToggleType.Main ? store.GetMainStoreInfos() : store.GetAssistStoreInfos()).Where(offer => offer.classify == classify));
        m_loopSingleLoopScrollRect!.SetObjectsToFill(m_sItemStores);
        m_loopSingleLoopScrollRect.RefreshCells(true);
        m_toggleClassify = classify;
    }

    private void OnBuyHandler(VarStore varStore) => DispatchEvent(BUY_SITEM_STORE, VarStore.CreateVarStore().AddObject(varStore.GetObject(0) as SItemStoreInfo));

    private void OnClickCloseHandler() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);

    private void ReleaseTimer()
    {
        if (m_timer is not null)
        {
            Timer.Release(m_timer);
            m_timer = null;
        }
    }
}
