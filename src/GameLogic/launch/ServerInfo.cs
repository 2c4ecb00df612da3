namespace Launch;

/// <summary>A game server, as a list of them describes it.</summary>
public class ServerInfo
{
    public int No { get; set; } = -1;

    public string? ID { get; set; }

    public string? Name { get; set; }

    public int Area { get; set; }

    public ServerStyle Recommend { get; set; }

    public ServerStyle NewService { get; set; }

    public int NetState { get; set; }

    public ServerState State { get; set; }

    public string? IP { get; set; }

    public int Port { get; set; }

    public int Index { get; set; } = -1;
}

public enum ServerState
{
    None = -2,
    Maintain,
    Excellent,
    Busy,
    Crowded,
}

public enum ServerStyle
{
    Normal,
    Recommend,
    NewServer,
}
