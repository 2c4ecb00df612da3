namespace GameLogic.Server;

/// <summary>Opens a casket: the game server makes the equipment, the player is shown it and accepts it, or it is accepted for him.</summary>
public class ServerPropsUseCreateEquipRule
{
    private const float ACCEPT_SECONDS = 120f;

    private static readonly List<ServerPropsUseCreateEquipRule> s_waiting = [];

    private Timer? m_timer;

    /// <summary>Uses the props. Nothing else follows when the game server refuses.</summary>
    public async void Start(ServerPropsInfo props) => throw new NotImplementedException();
}
