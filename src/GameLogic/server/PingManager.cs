using GameLogic.Client.Messages;

namespace GameLogic.Server;

/// <summary>Keeps the session with the game server alive, and the game's clock in step with it.</summary>
public class PingManager : Singler<PingManager>, ISingler
{
    private const float SECONDS = 20f;

    private Timer? m_timer;

    public virtual void OnInit()
    {
    }

    /// <summary>Pings now and every so many seconds from then on.</summary>
    public void Start()
    {
        Stop();
        m_timer = Timer.Get();
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, OnTimerUpdateHandler);
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_START, OnTimerUpdateHandler);
        m_timer.Init(SECONDS, 0);
        m_timer.Start();
    }

    public void Stop()
    {
        if (m_timer is not null)
        {
            Timer.Release(m_timer);
            m_timer = null;
        }
    }

    private async void OnTimerUpdateHandler(VarStore varStore)
    {
        if (await ServerManager.Ins.Ask<R2C_Ping>(new C2R_Ping()) is { Error: ErrorCode.ERR_Success } reply)
        {
            API.Timer.CorrectLocalTime(reply.ServerTime);
        }
    }
}
