using System.Diagnostics;

namespace Velmora.Bench;

/// <summary>The figures of one area. Each area has a class of its own here; the program finds it.</summary>
internal abstract class Figures
{
    /// <summary>Where figures are written; the console itself is closed while measuring.</summary>
    public static TextWriter Paper { get; } = new StreamWriter(Console.OpenStandardOutput()) { AutoFlush = true };

    /// <summary>Whether nobody wants to wait for them each time.</summary>
    public virtual bool TakeLong => false;

    public abstract void Measure();

    protected static void Print(string name, double value, string unit = "ms") => Paper.WriteLine(FormattableString.Invariant($"{name} {Short(value)} {unit}"));

    /// <summary>The middle one of many durations, in milliseconds, once the runtime has learnt the way.</summary>
    protected static double Median(int times, Action work)
    {
        for (int i = 0; i < times; i++)
        {
            work();
        }
        double[] durations = new double[times];
        for (int i = 0; i < times; i++)
        {
            long start = Stopwatch.GetTimestamp();
            work();
            durations[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(durations);
        return durations[times / 2];
    }

    /// <summary>Three digits are all that a measurement on a desktop is good for.</summary>
    private static string Short(double value)
    {
        int digits = value <= 0 ? 0 : Math.Clamp(2 - (int)Math.Floor(Math.Log10(value)), 0, 9);
        return value.ToString($"F{digits}", System.Globalization.CultureInfo.InvariantCulture);
    }
}
