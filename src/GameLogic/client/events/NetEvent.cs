namespace GameLogic.Client;

/// <summary>Carries requests to the server inside the game, and its answers. Delivers them once a frame.</summary>
public class NetEvent : ObjectEventAsync<NetEventId>;
