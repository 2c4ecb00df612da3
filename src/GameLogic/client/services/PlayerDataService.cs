namespace GameLogic.Client;

/// <summary>Keeps something of the player for the screens, as the answers of the server inside the game tell it.</summary>
public abstract class PlayerDataService : BaseService
{
    private readonly List<(NetEventId answer, NetEvent.OnEventDelegate handler)> m_listening = [];

    public override bool Start(VarStore varStore)
    {
        if (!base.Start(varStore))
        {
            return false;
        }
        Listen();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        foreach ((NetEventId answer, NetEvent.OnEventDelegate handler) in m_listening)
        {
            API.NetEvent.Remove(answer, handler);
        }
        m_listening.Clear();
        return true;
    }

    public override bool Reset()
    {
        if (!base.Reset())
        {
            return false;
        }
        Clear();
        return true;
    }

    /// <summary>Override it to subscribe to answers with <see cref="On"/>.</summary>
    protected abstract void Listen();

    /// <summary>Forgets the player, without an event.</summary>
    protected abstract void Clear();

    protected void On(NetEventId answer, NetEvent.OnEventDelegate handler)
    {
        API.NetEvent.Add(answer, handler);
        m_listening.Add((answer, handler));
    }
}
