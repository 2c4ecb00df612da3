namespace GameLogic.Client;

/// <summary>Tells the screens and the scenes what happened in the client, inside the send.</summary>
public class GameEvent : ObjectEvent<GameEventId>;
