namespace Velmora.Backend.Tests;

/// <summary>A game server with a clock of its own, and players who speak with it as the game does, over real connections.</summary>
internal sealed class Town : IDisposable
{
    private readonly HeadlessHost _host = new(realTime: true);
    private readonly string _folder = Directory.CreateTempSubdirectory("velmora-town-").FullName;
    private readonly List<Visitor> _visitors = [];
    private GameServer _server;

    public Town()
    {
        AllocUtils.Init(new HashSet<string> { typeof(Town).Assembly.GetName().Name! });
        Log.Written += (level, text) => Errors.AddRange(level == LogLevel.Error ? [text] : []);
        _server = Start();
    }

    public HeadlessHost Host => _host;

    public TownClock Clock { get; } = new();

    public GameServer Server => _server;

    /// <summary>The errors in the log.</summary>
    public List<string> Errors { get; } = [];

    public string File => Path.Combine(_folder, "heroes.db");

    /// <summary>Somebody who is connected and has said nothing yet.</summary>
    public Visitor Visit()
    {
        Visitor visitor = new(_host, _server.Address);
        _visitors.Add(visitor);
        return visitor;
    }

    /// <summary>Somebody who plays the hero of an account, which is new unless he was here before.</summary>
    public Visitor Enter(string account = "anna")
    {
        Visitor visitor = Visit();
        visitor.Login(account);
        visitor.Refresh();
        return visitor;
    }

    /// <summary>Ends the server in order and starts it anew with the same file.</summary>
    public void Restart()
    {
        Close();
        _server = Start();
    }

    public void Close()
    {
        _visitors.ForEach(static visitor => visitor.Leave());
        _visitors.Clear();
        _server.Dispose();
    }

    public void Dispose()
    {
        Close();
        _host.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    private GameServer Start()
    {
        GameServer server = new(_folder, clock: Clock, random: new Random(Clock.GetUtcNow().Ticks.GetHashCode()));
        server.Open(GameContent.Packaged()).Wait();
        return server;
    }
}

internal sealed class TownClock : TimeProvider
{
    private DateTimeOffset _now = new(2026, 3, 1, 8, 0, 0, TimeSpan.Zero);

    public void Pass(TimeSpan time) => _now += time;

    public override DateTimeOffset GetUtcNow() => _now;
}
