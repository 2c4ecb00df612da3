namespace Velmora.BasicLib.Timer;

/// <summary>The timer for everybody: taken from its pool, set up, started, and given back when it is no longer needed.</summary>
public class Timer : BaseTimer
{
    private static readonly InsPool<Timer> s_objectPool = new(static timer => timer.Allocate(), static timer => timer.Recycle());

    public static Timer Get()
    {
        Timer timer = s_objectPool.Get();
        timer.destroied = false;
        return timer;
    }

    /// <summary>Ends the timer and gives it back. One that is back already is left alone.</summary>
    public static void Release(Timer element)
    {
        element.RemoveEventListeners();
        element.Stop();
        if (!element.destroied)
        {
            element.destroied = true;
            s_objectPool.Release(element);
        }
    }

    /// <summary>Ends the timer for good: its owner still holds it, so nobody else may ever get it.</summary>
    internal void Retire()
    {
        destroied = true;
        Recycle();
    }
}
