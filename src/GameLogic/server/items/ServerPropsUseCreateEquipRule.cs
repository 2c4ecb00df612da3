namespace GameLogic.Server;

/// <summary>Opens a casket: the game server makes the equipment, the player is shown it and accepts it, or it is accepted for him.</summary>
public class ServerPropsUseCreateEquipRule
{
    private const float ACCEPT_SECONDS = 120f;

    private static readonly List<ServerPropsUseCreateEquipRule> s_waiting = [];

    private Timer m_timer = null!;

    /// <summary>Forgets all that waits to be accepted. The player has it already; he only has not been shown it in the bag.</summary>
    public static void Reset() => s_waiting.ToList().ForEach(static rule => rule.End());

    /// <summary>Uses the props. Nothing more happens when the game server refuses.</summary>
    public async void Start(ServerPropsInfo props)
    {
        List<ServerItemInfo> items = [];
        await ServerManager.Ins.QuestUseProps(props.uniqueId, items);
        if (items.Count > 0)
        {
            Offer(props, items[0]);
        }
    }

    /// <summary>Shows the player what has come of the props, and waits for him to accept it.</summary>
    internal void Offer(ServerPropsInfo props, ServerItemInfo made)
    {
        API.NetEvent.SendAsync(NetEventId.SERVER_CLIENT_USE_PROPS_CREATE_EQUIP, made.ToStore());
        ServerManager.Ins.RefreshSingleBagData(BagOprater.REMOVE, props);
        s_waiting.Add(this);
        API.NetEvent.Add(NetEventId.CLIENT_SERVER_ACCEPT_CREATE_EQUIP, OnReciveAcceptHandler);
        m_timer = Timer.Get();
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_COMPLETE, OnReciveAcceptHandler);
        m_timer.Init(ACCEPT_SECONDS, 1);
        m_timer.Start();
    }

    private void OnReciveAcceptHandler(VarStore varStore)
    {
        End();
        ServerManager.Ins.RefreshBagDataToClient();
    }

    private void End()
    {
        s_waiting.Remove(this);
        API.NetEvent.Remove(NetEventId.CLIENT_SERVER_ACCEPT_CREATE_EQUIP, OnReciveAcceptHandler);
        Timer.Release(m_timer);
    }
}
