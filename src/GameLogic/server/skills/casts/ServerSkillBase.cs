namespace GameLogic.Server;

/// <summary>A cast that is under way. It tells the client when each segment begins, and serves what the client reports of hits.</summary>
public abstract class ServerSkillBase : EventDispatcher, IPool
{
    /// <summary>The cast has ended; carries int cast id, object cast.</summary>
    public static readonly int SKILL_LOGIC_FINISHED = StringHash.Of("Skill_Logic_Finished");

    private const float LIFE_SECONDS = 5f;

    private readonly OnBubbleEventHandler m_onHitTimer;
    private readonly OnBubbleEventHandler m_onEndTimer;

    /// <summary>Those of the segments that are still to come.</summary>
    private readonly List<Timer> m_timerList = [];

    private Timer? m_timeline;
    private int m_totalSegment;

    protected ServerSkillBase()
    {
        m_onHitTimer = OnHitTimerComplete;
        m_onEndTimer = OnWaitHurtTimerCompleteHandler;
    }

    public string attackId { get; private set; } = "";

    public string targetId { get; private set; } = "";

    /// <summary>The number that the client gave the cast.</summary>
    public int uniqueId { get; private set; }

    public long mainSkillUid { get; private set; }

    /// <summary>Whether the player cast it by hand.</summary>
    public bool maunal { get; private set; }

    /// <summary>How many segments have begun, so the number of the present one, counted from 1.</summary>
    public int segment { get; private set; }

    public int hurtNum { get; private set; }

    public ServerUsedSkill usedSkill { get; private set; } = null!;

    public SkillInfo skillInfo { get; private set; } = null!;

    /// <summary>The cast's own copy of the request.</summary>
    public VarStore? varStore { get; private set; }

    /// <summary>Begins the cast: all times count from now.</summary>
    public void Init(ServerUsedSkill skill, SkillInfo info, VarStore request)
    {
        varStore = request.Clone();
        attackId = varStore.GetString();
        uniqueId = varStore.GetInt();
        mainSkillUid = varStore.GetInt64();
        targetId = varStore.GetString();
        maunal = varStore.GetBool();
        usedSkill = skill;
        skillInfo = info;
        segment = 0;
        m_totalSegment = info.hitTime.Length;
        foreach (float seconds in info.hitTime)
        {
            m_timerList.Add(StartTimer(seconds, m_onHitTimer));
        }
        m_timeline = StartTimer(LIFE_SECONDS, m_onEndTimer);
    }

    /// <summary>Serves a report of hits. Casts of this kind end after one for each segment.</summary>
    public virtual void Damage(VarStore hurt)
    {
        if (hurtNum < m_totalSegment)
        {
            RecivedDamageRequest(hurt);
            hurtNum++;
            if (hurtNum == m_totalSegment)
            {
                OnEndTimeline();
            }
        }
    }

    /// <summary>Ends the cast. Whoever listens to <see cref="SKILL_LOGIC_FINISHED"/> gives it back to its pool.</summary>
    public virtual void OnEndTimeline()
    {
        ReleaseTimeline();
        DispatchEvent(SKILL_LOGIC_FINISHED, VarStore.CreateVarStore().AddInt(uniqueId).AddObject(this));
    }

    /// <summary>What the client is told when a segment begins.</summary>
    public abstract VarStore RecivedPlaySkillRequest();

    public abstract void RecivedDamageRequest(VarStore hurt);

    public virtual void Recycle()
    {
        ReleaseTimeline();
        foreach (Timer timer in m_timerList)
        {
            Timer.Release(timer);
        }
        m_timerList.Clear();
        varStore?.Destroy();
        varStore = null;
        usedSkill = null!;
        skillInfo = null!;
        attackId = targetId = "";
        mainSkillUid = 0;
        uniqueId = segment = hurtNum = 0;
        maunal = false;
    }

    private static Timer StartTimer(float seconds, OnBubbleEventHandler handler)
    {
        Timer timer = Timer.Get();
        timer.AddEventListener(BaseTimer.TIMER_EVENT_COMPLETE, handler);
        timer.Init(seconds, 1);
        timer.Start();
        return timer;
    }

    private void OnHitTimerComplete(VarStore store)
    {
        Timer timer = (Timer)store.GetObject();
        m_timerList.Remove(timer);
        Timer.Release(timer);
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_PLAY_SKILL, RecivedPlaySkillRequest());
        segment++;
    }

    private void OnWaitHurtTimerCompleteHandler(VarStore store) => OnEndTimeline();

    private void ReleaseTimeline()
    {
        if (m_timeline is not null)
        {
            Timer.Release(m_timeline);
            m_timeline = null;
        }
    }
}
