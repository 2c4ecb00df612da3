using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Counts down until the dead hero begins the level anew. Whoever does not want to wait presses the button.</summary>
public class DeadPanel() : SharpIPanel("DeadPanel")
{
    private const int COUNT_DONW_TIME = 3;

    private CButton? m_btnCButton;
    private CText? m_countDown;
    private Timer? m_timer;

    public override void OnStart()
    {
        m_btnCButton = BindButtonClick("Root/CButton", OnClickCloseHandler);
        m_countDown = GetChild<CText>("Root/CountDown");
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        ReleaseTimer();
        m_timer = Timer.Get();
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, OnTimerUpdateHandler);
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_COMPLETE, OnTimerCompleteHandler);
        m_timer.Init(1f, COUNT_DONW_TIME);
        m_timer.Start();
        ShowSeconds(COUNT_DONW_TIME);
    }

    public override void OnHide()
    {
        base.OnHide();
        ReleaseTimer();
    }

    public override void OnDestroy()
    {
        UnBindButtonClick(m_btnCButton, OnClickCloseHandler);
        base.OnDestroy();
    }

    public void SetAdvice(string advice) => GetChild<CText>("Root/Advice")!.text = advice;

    private void OnTimerUpdateHandler(VarStore varStore) => ShowSeconds(m_timer!.repeatCount - m_timer.currentCount);

    private void OnTimerCompleteHandler(VarStore varStore)
    {
        ReleaseTimer();
        OnClickCloseHandler();
    }

    private void OnClickCloseHandler() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);

    private void ShowSeconds(int seconds) => m_countDown!.text = StringUtils.Combine(StringUtils.ToStringNonAlloc(seconds), "s");

    private void ReleaseTimer()
    {
        if (m_timer is not null)
        {
            Timer.Release(m_timer);
            m_timer = null;
        }
    }
}
