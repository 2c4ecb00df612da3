namespace Velmora.BasicLib.Timer;

/// <summary>The timer for everybody: taken from its pool, set up, started, and given back when it is no longer needed.</summary>
public class Timer : BaseTimer
{
    private static readonly InsPool<Timer> s_objectPool = new(static timer => timer.Allocate(), static timer => timer.Recycle());

    public static Timer Get() => s_objectPool.Get();

    /// <summary>Ends the timer and gives it back. One that is back already is left alone.</summary>
    public static void Release(Timer element)
    {
        element.RemoveEventListeners();
        element.Stop();
        if (!element.destroied)
        {
            s_objectPool.Release(element);
        }
    }
}
