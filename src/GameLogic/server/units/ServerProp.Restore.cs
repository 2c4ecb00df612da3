namespace GameLogic.Server;

// What a unit regains by itself, or loses when the sum is negative.
public abstract partial class ServerProp
{
    private const float RESTORE_SECONDS = 3f;

    private readonly OnBubbleEventHandler m_onRestore;
    private Timer? m_restoreTimer;

    public override void Allocate()
    {
        base.Allocate();
        foreach ((int eventId, OnBubbleEventHandler handler) in m_buffEvents)
        {
            dynamicProp.AddEventListener(eventId, handler);
        }
        m_restoreTimer = Timer.Get();
        m_restoreTimer.Init(RESTORE_SECONDS, 0);
        m_restoreTimer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, m_onRestore);
        m_restoreTimer.Start();
    }

    public override void Recycle()
    {
        if (m_restoreTimer is not null)
        {
            dynamicProp.RemoveEventListeners();
            Timer.Release(m_restoreTimer);
            m_restoreTimer = null;
        }
        base.Recycle();
    }

    private void OnRestoreHandler(VarStore varStore)
    {
        long mp = this[Stat.MpRec] * 100L + (long)maxMpValue * dynamicProp[Bonus.MPRecPct];
        // Two percentages, so in hundredths of a percent.
        Int128 hp = (this[Stat.HpRec] * 100L + (Int128)maxHpValue * dynamicProp[Bonus.HPRecPct]) * (healPowerRec + 100L);
        int healed = int.CreateSaturating(hp / 10000);
        if (healed > 0)
        {
            AddHp(healed);
        }
        else if (healed < 0)
        {
            ReduceHp(AtkType.Buff, -healed, "");
        }
        // A partner who dies of it is back in his pool.
        if (isRecycle)
        {
            return;
        }
        int restored = int.CreateSaturating(mp / 100);
        if (restored > 0)
        {
            AddMp(restored);
        }
        else if (restored < 0)
        {
            ReduceMp(-restored);
        }
    }
}
