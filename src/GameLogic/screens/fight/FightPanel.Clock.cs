namespace GameLogic.Screens;

// The clock, which shows how long the fight in this level has lasted.
public partial class FightPanel
{
    /// <summary>From then on the clock is red.</summary>
    private const float LONG_SECONDS = 150f;

    private static readonly Color s_late = Color.Hex("#FF5A46");

    private CTextMesh? m_txtCountDown;
    private Timer? m_timer;

    /// <summary>Lets the clock run. The panel may still be loading.</summary>
    public void StartCountDown()
    {
        StopCountDown();
        m_timer = Timer.Get();
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, OnTimerHandler);
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_START, OnTimerHandler);
        m_timer.Init(1f, 0);
        m_timer.Start();
    }

    public void StopCountDown()
    {
        if (m_timer is not null)
        {
            Timer.Release(m_timer);
            m_timer = null;
        }
    }

    /// <summary>Shows that the fight has not begun yet.</summary>
    public void ResetCountDown()
    {
        if (m_txtCountDown != null)
        {
            m_txtCountDown.Color = Color.White;
            m_txtCountDown.text = API.Text.GetUIString("UI_FightPanel_CountDown");
        }
    }

    private void OnTimerHandler(VarStore varStore)
    {
        if (m_txtCountDown == null || !GeneratorSingle2D.exists)
        {
            return;
        }
        double elapsed = Time.Real - GeneratorSingle2D.Ins.startTime;
        m_txtCountDown.text = TimeSystem.Ins.ConvertSecondsToMS((long)Math.Ceiling(elapsed));
        if (elapsed > LONG_SECONDS)
        {
            m_txtCountDown.Color = s_late;
        }
    }
}
