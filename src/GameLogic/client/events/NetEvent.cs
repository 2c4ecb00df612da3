namespace GameLogic.Client;

/// <summary>Carries requests to the server inside the game, and its answers. Delivers them once a frame.</summary>
public class NetEvent : ObjectEventAsync<NetEventId>
{
    /// <summary>Drops the answers that are on their way, for the player whom they are meant for has left. What he has asked for still arrives.</summary>
    public void DropAnswers() => Drop(static id => !id.ToString().StartsWith("CLIENT_SERVER_", StringComparison.Ordinal));
}
