using System.Diagnostics;

namespace Velmora.Bench;

/// <summary>One line of the report: a name and what was measured.</summary>
internal static class Figure
{
    /// <summary>Prints the median time of a call, and the bytes it allocates when there are any. The first calls only warm up.</summary>
    public static void Time(string name, Action call, int calls = 200)
    {
        // Long enough for the compiler's second, faster look at the code.
        for (Stopwatch warm = Stopwatch.StartNew(); warm.ElapsedMilliseconds < 600;)
        {
            call();
        }
        double[] times = new double[calls];
        long before = GC.GetTotalAllocatedBytes(precise: true);
        for (int i = 0; i < calls; i++)
        {
            long start = Stopwatch.GetTimestamp();
            call();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        long bytes = (GC.GetTotalAllocatedBytes(precise: true) - before) / calls;
        Array.Sort(times);
        Print(name, times[calls / 2], "ms");
        if (bytes > 0)
        {
            Print($"{name}, allocated", bytes, "bytes");
        }
    }

    public static void Print(string name, double value, string unit) => Console.WriteLine(FormattableString.Invariant($"{name} {value:0.###} {unit}"));
}
