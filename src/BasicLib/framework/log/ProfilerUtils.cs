using System.Diagnostics;

namespace Velmora.BasicLib.Utils;

/// <summary>
/// Blocks that bracket a stretch of code from their making to their disposal. There is one of each kind,
/// so blocks of one kind neither nest nor run on two threads. Only editor runs measure.
/// </summary>
public static class ProfilerUtils
{
    private static readonly ProfilerBlock s_profilerBlock = new();
    private static readonly ProfilerThreadBlock s_profilerThreadBlock = new();
    private static readonly WatchBlock s_watchBlock = new();
    private static readonly SlowBlock s_slowBlock = new();

    /// <summary>Names the stretch for whoever reads the code with a profiler; nothing is recorded.</summary>
    public static ProfilerBlock Sample(string sample) => s_profilerBlock.Sample(sample);

    /// <inheritdoc cref="Sample"/>
    public static ProfilerThreadBlock ThreadSample(string threadGroupName, string threadName) => s_profilerThreadBlock.Sample(threadGroupName, threadName);

    /// <summary>Logs how long the stretch took.</summary>
    public static WatchBlock Watch(string name) => s_watchBlock.Watch(name);

    /// <summary>Logs how long the stretch took when that is more than so many milliseconds.</summary>
    public static SlowBlock Slow(string name, long overTime) => s_slowBlock.Slow(name, overTime);
}

public sealed class ProfilerBlock : IDisposable
{
    public ProfilerBlock Sample(string sample) => this;

    public void Dispose()
    {
    }
}

public sealed class ProfilerThreadBlock : IDisposable
{
    public ProfilerThreadBlock Sample(string threadGroupName, string threadName) => this;

    public void Dispose()
    {
    }
}

public sealed class WatchBlock : IDisposable
{
    private static readonly Stopwatch s_stopwatch = new();

    private string m_flagName = "";

    public WatchBlock Watch(string flagName)
    {
        if (Define.IsEditor)
        {
            m_flagName = flagName;
            s_stopwatch.Start();
        }
        return this;
    }

    public void Dispose()
    {
        if (Define.IsEditor)
        {
            LogUtils.Error(m_flagName, "=> ", s_stopwatch.ElapsedMilliseconds.ToString(), "ms");
            s_stopwatch.Reset();
        }
    }
}

public sealed class SlowBlock : IDisposable
{
    private static readonly Stopwatch s_stopwatch = new();

    private string m_flagName = "";
    private long m_overTime;

    public SlowBlock Slow(string flagName, long overTime)
    {
        if (Define.IsEditor)
        {
            m_flagName = flagName;
            m_overTime = overTime;
            s_stopwatch.Start();
        }
        return this;
    }

    public void Dispose()
    {
        if (Define.IsEditor)
        {
            long elapsed = s_stopwatch.ElapsedMilliseconds;
            s_stopwatch.Reset();
            if (elapsed > m_overTime)
            {
                LogUtils.Warning(m_flagName, "=> ", elapsed.ToString(), "ms");
            }
        }
    }
}
