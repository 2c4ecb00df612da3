namespace GameLogic.Client;

/// <summary>
/// The only way between the client and the server inside the game: requests to it and its answers, delivered once a frame.
/// </summary>
public class NetEvent : ObjectEventAsync<NetEventId>;
