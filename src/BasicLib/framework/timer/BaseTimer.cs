namespace Velmora.BasicLib.Timer;

/// <summary>
/// Raises an event for each period of real time that has passed. A frame raises one at most; those that a late
/// frame missed follow one by one.
/// </summary>
public abstract class BaseTimer : EventDispatcher, IPool, IDestroied
{
    /// <summary>The timer has been started; without a payload.</summary>
    public const int TIMER_EVENT_START = 1000;

    /// <summary>A period has passed; carries the timer.</summary>
    public const int TIMER_EVENT_UPDATE = 1001;

    /// <summary>The last period has passed and the timer has stopped; carries the timer.</summary>
    public const int TIMER_EVENT_COMPLETE = 1002;

    private float m_delay;
    private double m_timeline;
    private int m_repeatCount;
    private int m_count;
    private bool m_runing;
    private bool m_init;

    public bool runing => m_runing;

    /// <summary>How many periods have passed since the start.</summary>
    public int currentCount => m_count;

    /// <summary>After how many periods the timer stops by itself; 0 is never.</summary>
    public int repeatCount => m_repeatCount;

    /// <summary>Belongs to the timer and ends when the timer goes back to its pool.</summary>
    public VarStore? varStore { get; set; }

    /// <summary>Whether the timer has gone back to its pool, or was ended by a reset.</summary>
    public virtual bool destroied { get; set; }

    /// <summary>Sets the period in seconds. Only the first call counts until the timer has been in its pool again.</summary>
    public void Init(float delay, int repeatCount)
    {
        if (!m_init)
        {
            m_init = true;
            m_delay = delay;
            m_repeatCount = repeatCount;
        }
    }

    /// <summary>Begins a fresh count from now; a running timer simply goes on.</summary>
    public void Start()
    {
        if (!m_runing)
        {
            ResetTime();
            m_runing = true;
            TimeSystem.Ins.Add(this);
            DispatchEvent(TIMER_EVENT_START, null);
        }
    }

    public void Stop()
    {
        if (m_runing)
        {
            m_runing = false;
            TimeSystem.Ins.Remove(this);
        }
    }

    /// <summary>Begins the first period anew.</summary>
    public void ResetTime()
    {
        m_timeline = Time.Real;
        m_count = 0;
    }

    public virtual void Allocate() => destroied = false;

    public virtual void Instance()
    {
    }

    public virtual void Recycle()
    {
        destroied = true;
        Stop();
        RemoveEventListeners();
        m_init = false;
        m_delay = 0f;
        m_repeatCount = 0;
        // A listener may give the timer back inside its event; then this count must not complete any more.
        m_count = 0;
        if (varStore is { destroied: false })
        {
            varStore.Destroy();
        }
        varStore = null;
    }

    internal void Update(double time)
    {
        if (!m_runing || time - m_timeline < m_delay)
        {
            return;
        }
        m_count++;
        // From the end of the period, not from now, so that late frames do not add up.
        m_timeline += m_delay;
        DispatchEvent(TIMER_EVENT_UPDATE, VarStore.CreateVarStore().AddObject(this));
        if (m_repeatCount != 0 && m_count >= m_repeatCount)
        {
            Stop();
            DispatchEvent(TIMER_EVENT_COMPLETE, VarStore.CreateVarStore().AddObject(this));
        }
    }
}
