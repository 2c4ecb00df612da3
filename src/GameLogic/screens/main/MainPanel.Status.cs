/*
 * Keeps the ping and the server's time up to date with a timer that lives from OnShow to OnHide.
 * FindStatusLine must have found both labels before StartStatusLine, since the timer's handler
 * writes to them.
 */
namespace GameLogic.Screens;

// How fast the server answers, and what time it is.
public partial class MainPanel
{
    private const float STATUS_SECONDS = 3f;

    /// <summary>Milliseconds above which the player will notice delays.</summary>
    private const long GOOD_PING = 100;

    private static readonly Color s_goodPing = Color.Hex("#7BE0A2");
    private static readonly Color s_badPing = Color.Hex("#FF7A5C");

    private CTextMesh? m_txtPing;
    private CTextMesh? m_txtTime;
    private Timer? m_timer;

    private void FindStatusLine()
    {
        m_txtPing = GetChild<CTextMesh>("Root/Bottom/Ping/txtPing");
        m_txtTime = GetChild<CTextMesh>("Root/Bottom/Ping/txtTime");
    }

    private void StartStatusLine()
    {
        m_timer = Timer.Get();
        // The start event fills the line at once, so that it need not wait for the first update.
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_START, OnTimerHandler);
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, OnTimerHandler);
        m_timer.Init(STATUS_SECONDS, 0);
        m_timer.Start();
    }

    private void StopStatusLine()
    {
        if (m_timer is not null)
        {
            Timer.Release(m_timer);
            // Cleared so that a second stop does not release the same timer again.
            m_timer = null;
        }
    }

    private void OnTimerHandler(VarStore varStore)
    {
        long ping = API.Session.pingValue;
        // Exactly 100 still counts as good; 101 takes the other colour.
        m_txtPing!.Color = ping > GOOD_PING ? s_badPing : s_goodPing;
        m_txtPing.text = StringUtils.Combine(StringUtils.ToStringNonAlloc(ping), "ms");
        m_txtTime!.text = TimeSystem.Ins.serverTime;
    }
}
