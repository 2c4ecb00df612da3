using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>
/// The service of a screen that is one panel: the panel is there while the service runs, and so is everything that the
/// service listens to.
/// </summary>
public abstract class PanelService<T> : BaseService where T : SharpIPanel, new()
{
    private readonly List<Action> m_listening = [];

    /// <summary>The shown panel; none while the service does not run.</summary>
    protected T? m_panel { get; private set; }

    public override bool Start(VarStore varStore)
    {
        if (!base.Start(varStore))
        {
            return false;
        }
        m_panel = ShowPanel(varStore);
        Listen();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        m_listening.ForEach(static forget => forget());
        m_listening.Clear();
        API.Gui.HidePanel<T>();
        m_panel = null;
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy())
        {
            return false;
        }
        API.Gui.DestroyPanel<T>();
        return true;
    }

    /// <summary>Shows the panel. Override it to show it above or below other screens. The payload is the one that the service was opened with.</summary>
    protected virtual T? ShowPanel(VarStore? varStore) => API.Gui.ShowPanel<T>(varStore);

    /// <summary>Override it to subscribe to events with <c>On</c>.</summary>
    protected virtual void Listen()
    {
    }

    /// <summary>Listens to an event of the panel.</summary>
    protected void On(int eventId, OnBubbleEventHandler handler)
    {
        if (m_panel is { } panel)
        {
            panel.AddEventListener(eventId, handler);
            m_listening.Add(() => panel.RemoveEventListener(eventId, handler));
        }
    }

    protected void On(GameEventId eventId, GameEvent.OnEventDelegate handler) => On(API.GameEvent, eventId, handler);

    protected void On(NetEventId eventId, NetEvent.OnEventDelegate handler) => On(API.NetEvent, eventId, handler);

    private void On<TId>(EventBus<TId> bus, TId eventId, EventBus<TId>.OnEventDelegate handler) where TId : struct, Enum
    {
        bus.Add(eventId, handler);
        m_listening.Add(() => bus.Remove(eventId, handler));
    }
}
