namespace Velmora.BasicLib.Event;

/// <summary>An object that raises its events at once.</summary>
public class EventDispatcher : EventListeners, IEventDispatcher
{
    public virtual bool DispatchEvent(int eventId, VarStore? varStore) => Deliver(eventId, varStore);
}
