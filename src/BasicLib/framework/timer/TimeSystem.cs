namespace Velmora.BasicLib.Timer;

/// <summary>Advances all running timers once a frame, and knows the server's time.</summary>
[TMonoSingleton("[Tools]/[Timer]", dontDestroy = true)]
public partial class TimeSystem : SinglerMono<TimeSystem>
{
    private readonly List<BaseTimer> m_timers = [];
    private readonly List<BaseTimer> m_passing = [];

    /// <summary>Real seconds since the start, the same for the whole frame.</summary>
    public float realtimeSinceStartup { get; private set; }

    public override void OnInit()
    {
        realtimeSinceStartup = (float)Time.Real;
        base.OnInit();
    }

    /// <summary>Ends all running timers, for a new game in the same process. One-shot timers are dropped and never call.</summary>
    public void ResetTimer()
    {
        for (int i = m_timers.Count - 1; i >= 0; i--)
        {
            // Not back into its pool: its owner still holds it, so nobody else may ever get it.
            (m_timers[i] as Timer)?.Recycle();
        }
        m_timers.Clear();
        m_passing.Clear();
    }

    internal void Add(BaseTimer time)
    {
        if (!m_timers.Contains(time))
        {
            m_timers.Add(time);
        }
    }

    internal void Remove(BaseTimer time) => m_timers.Remove(time);

    protected override void Update()
    {
        double now = Time.Real;
        realtimeSinceStartup = (float)now;
        m_passing.Clear();
        m_passing.AddRange(m_timers);
        // A listener may reset all timers, which ends the pass.
        for (int i = 0; i < m_passing.Count; i++)
        {
            m_passing[i].Update(now);
        }
    }
}
