using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>All moves under way, in the order in which they were begun, and the used objects that wait for the next ones.</summary>
internal static class RunningTweens
{
    private static readonly List<TweenWork> s_running = [];
    private static readonly Dictionary<Type, Stack<TweenWork>> s_idle = [];

    public static TWork Take<TWork>() where TWork : TweenWork, new() =>
        s_idle.TryGetValue(typeof(TWork), out Stack<TweenWork>? idle) && idle.TryPop(out TweenWork? work) ? (TWork)work : new TWork();

    public static Tween Add(TweenWork work)
    {
        s_running.Add(work);
        return new Tween(work);
    }

    public static void Advance()
    {
        // What the callbacks begin takes its first step in the next frame.
        int count = s_running.Count;
        for (int i = 0; i < count; i++)
        {
            s_running[i].Advance(Time.Delta, Time.UnscaledDelta);
        }
        Sweep();
    }

    public static void KillAll(bool complete)
    {
        int count = s_running.Count;
        for (int i = 0; i < count; i++)
        {
            if (!s_running[i].IsOver)
            {
                s_running[i].Kill(complete);
            }
        }
    }

    // Finished tweens return to the pool only here, when none of their callbacks can be running.
    private static void Sweep()
    {
        int kept = 0;
        foreach (TweenWork work in CollectionsMarshal.AsSpan(s_running))
        {
            if (!work.IsOver)
            {
                s_running[kept++] = work;
                continue;
            }
            work.Clear();
            ref Stack<TweenWork>? idle = ref CollectionsMarshal.GetValueRefOrAddDefault(s_idle, work.GetType(), out _);
            (idle ??= new()).Push(work);
        }
        CollectionsMarshal.SetCount(s_running, kept);
    }
}
