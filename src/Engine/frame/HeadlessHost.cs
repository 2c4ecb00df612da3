namespace Velmora.Engine;

/// <summary>
/// Runs the game without a window. On the virtual clock a step first waits for all background work, so results
/// arrive in the next frame on every machine; in real time nothing waits, for sockets and download workers.
/// </summary>
public sealed class HeadlessHost : Host, IDisposable
{
    private readonly string? _ownHome;

    /// <param name="realTime">Whether the clock runs by itself.</param>
    /// <param name="home">The folder that the game writes to, to find there what an earlier host left; null gives a fresh one that goes with the host.</param>
    public HeadlessHost(bool realTime = false, string? home = null)
    {
        StaticState.Refresh();
        Folders.Persistent = home ?? (_ownHome = Path.Combine(Path.GetTempPath(), "velmora-" + Guid.NewGuid().ToString("N")));
        Time.IsVirtual = !realTime;
        App.Begin(this);
    }

    /// <summary>The web pages that the game wanted to show.</summary>
    public List<Uri> OpenedPages { get; } = [];

    /// <summary>Minimises the window that is not there, or brings it back, which the game notices in its next frame.</summary>
    public void Minimise(bool isMinimised) => IsMinimised = isMinimised;

    /// <summary>Runs one frame after the given seconds.</summary>
    public void Step(float seconds = 1f / 60f)
    {
        if (Time.IsVirtual)
        {
            Background.WaitForAll();
            Time.AdvanceVirtual(seconds);
        }
        App.Frame();
    }

    /// <summary>Runs frames for a while of game time.</summary>
    public void Run(float seconds)
    {
        double end = Time.Real + seconds - 1e-6;
        while (Time.Real < end)
        {
            Step();
        }
    }

    /// <summary>Runs frames until the condition holds; false when it does not within the seconds.</summary>
    public bool RunUntil(Func<bool> condition, float seconds = 60f)
    {
        double end = Time.Real + seconds;
        while (!condition())
        {
            if (Time.Real >= end)
            {
                return false;
            }
            Step();
        }
        return true;
    }

    public override void ReadWindow()
    {
    }

    public override void Draw()
    {
    }

    internal override void OpenPage(Uri page) => OpenedPages.Add(page);

    public void Dispose()
    {
        App.End();
        // Work that outlives its game would write into the fresh static fields of the next one.
        if (!Background.WaitForAll(TimeSpan.FromSeconds(5)))
        {
            Log.Error("The game has ended, but work that it gave to the background goes on.");
        }
        if (Directory.Exists(_ownHome))
        {
            Directory.Delete(_ownHome, recursive: true);
        }
    }
}
