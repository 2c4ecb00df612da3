namespace Velmora.Engine;

/// <summary>The clocks of the game. Scale 0 stops <see cref="Now"/>, <see cref="Delta"/> and the physics steps, nothing else.</summary>
public static class Time
{
    /// <summary>Seconds of game time in one physics step.</summary>
    public const float FixedDelta = 1f / 60f;

    private const int MostStepsPerFrame = 4;
    private const float LongestDelta = 0.1f;

    private static readonly double s_start = WakingClock.Seconds;
    private static readonly DateTimeOffset s_virtualStart = new(2026, 1, 1, 18, 0, 0, TimeSpan.Zero);
    private static double s_virtualNow;
    private static double s_frameStart;
    // A float would lose the steps of single frames after some hours, and stand still after a week.
    private static double s_now;
    private static double s_unspentSteps;

    /// <summary>Seconds since the start, read live at each call; runs through pauses and any scale.</summary>
    public static double Real => IsVirtual ? s_virtualNow : WakingClock.Seconds - s_start;

    /// <summary>The date and the time of day. On the virtual clock each run begins at the same moment.</summary>
    public static DateTimeOffset UtcNow => IsVirtual ? s_virtualStart.AddSeconds(s_virtualNow) : DateTimeOffset.UtcNow;

    /// <summary>Game time in seconds at the start of this frame.</summary>
    public static float Now => (float)s_now;

    /// <summary>Game time since the last frame, at most 0.1 s.</summary>
    public static float Delta { get; private set; }

    /// <summary>Real time since the last frame; never 0.</summary>
    public static float UnscaledDelta { get; private set; } = 1f / 60f;

    /// <summary>The number of this frame. Constant while it lasts.</summary>
    public static int FrameCount { get; private set; }

    /// <summary>How fast game time runs; 0 stands still.</summary>
    public static float Scale { get; set; } = 1f;

    /// <summary>Frames a second that the window aims at; -1 for the display's own rate.</summary>
    public static int TargetFrameRate { get; set; } = 60;

    /// <summary>Whether the clock is moved by hand instead of running by itself.</summary>
    public static bool IsVirtual { get; internal set; }

    internal static void AdvanceVirtual(double seconds) => s_virtualNow += seconds;

    /// <summary>Begins a frame and returns how many physics steps belong to it.</summary>
    internal static int BeginFrame()
    {
        double now = Real;
        UnscaledDelta = (float)Math.Max(now - s_frameStart, 1e-5);
        s_frameStart = now;
        Delta = Math.Min(UnscaledDelta, LongestDelta) * Math.Max(Scale, 0f);
        s_now += Delta;
        FrameCount++;
        s_unspentSteps += Delta / FixedDelta;
        // Tolerance for rounding: else a clock that ticks in exact sixtieths loses a step.
        int steps = (int)(s_unspentSteps + 1e-3);
        s_unspentSteps = Math.Max(s_unspentSteps - steps, 0);
        return Math.Min(steps, MostStepsPerFrame);
    }
}
