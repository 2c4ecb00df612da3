namespace GameLogic.Client;

/// <summary>Events of the client for screens and scenes, delivered inside the send.</summary>
public class GameEvent : ObjectEvent<GameEventId>;
