using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>A clock that stops while the machine sleeps, so that timers need not catch up on hours of missed ticks.</summary>
[SetUpOnce]
internal static unsafe class WakingClock
{
    private const double WindowsTicks = 1e7;

    // The runtime's own clock sleeps with the machine everywhere but on Windows.
    private static readonly delegate* unmanaged<ulong*, void> s_windows = FindOnWindows();

    /// <summary>Counted from some moment before the program began.</summary>
    public static double Seconds
    {
        get
        {
            if (s_windows is null)
            {
                return (double)Stopwatch.GetTimestamp() / Stopwatch.Frequency;
            }
            ulong ticks;
            s_windows(&ticks);
            return ticks / WindowsTicks;
        }
    }

    private static delegate* unmanaged<ulong*, void> FindOnWindows() =>
        OperatingSystem.IsWindows()
        && NativeLibrary.TryLoad("kernelbase.dll", out nint library)
        && NativeLibrary.TryGetExport(library, "QueryUnbiasedInterruptTimePrecise", out nint function) ? (delegate* unmanaged<ulong*, void>)function : null;
}
