namespace Velmora.BasicLib.Timer;

/// <summary>Calls an action once after a while and goes back to its pool by itself.</summary>
public class OnceTime : BaseTimer
{
    private static readonly InsPool<OnceTime> s_objectPool = new(static timer => timer.Allocate(), static timer => timer.Recycle());

    private Action? m_action;
    private Action<VarStore>? m_actionStore;
    private OnBubbleEventHandler? m_complete;

    /// <summary>How often the timer has gone back to its pool.</summary>
    private int m_returns;

    public static OnceTime Get() => s_objectPool.Get();

    /// <summary>Cancels the call and gives the timer back. One that is back already is left alone.</summary>
    public static void Release(OnceTime element)
    {
        element.RemoveEventListeners();
        element.Stop();
        if (!element.destroied)
        {
            s_objectPool.Release(element);
        }
    }

    public void Once(float delay, Action action)
    {
        m_action = action;
        Begin(delay);
    }

    /// <summary>The payload belongs to the timer; an action that wants to keep it clones it.</summary>
    public void Once(float delay, Action<VarStore> action, VarStore varStore)
    {
        m_actionStore = action;
        this.varStore = varStore;
        Begin(delay);
    }

    public override void Recycle()
    {
        base.Recycle();
        m_returns++;
        m_action = null;
        m_actionStore = null;
    }

    private void Begin(float delay)
    {
        AddEventListener(TIMER_EVENT_COMPLETE, m_complete ??= OnTimerCompleteHandler);
        Init(delay, 1);
        Start();
    }

    private void OnTimerCompleteHandler(VarStore timer)
    {
        int returns = m_returns;
        try
        {
            if (m_action is not null)
            {
                m_action();
            }
            else
            {
                m_actionStore?.Invoke(varStore!);
            }
        }
        catch (Exception failure)
        {
            LogUtils.Error("OnceTime::OnTimerCompleteHandler Invake failed , Exception = ", failure.ToString());
        }
        // The action may have given the timer back itself; then it may serve somebody else by now.
        if (m_returns == returns)
        {
            Release(this);
        }
    }
}
