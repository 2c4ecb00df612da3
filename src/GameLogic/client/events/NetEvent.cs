namespace GameLogic.Client;

/// <summary>Carries requests to the server inside the game, and its answers. Delivers them once a frame.</summary>
public class NetEvent : ObjectEventAsync<NetEventId>
{
    /// <summary>Lets all arrive that the player has asked for until now. There are no answers any more, for he leaves.</summary>
    public void TakeLeave() => DeliverAll(IsRequest);

    /// <summary>Drops the answers that are on their way, for the player whom they are meant for has left.</summary>
    public void DropAnswers() => Drop(static id => !IsRequest(id));

    private static bool IsRequest(NetEventId id) => id.ToString().StartsWith("CLIENT_SERVER_", StringComparison.Ordinal);
}
