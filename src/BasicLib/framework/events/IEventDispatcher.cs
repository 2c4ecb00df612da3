namespace Velmora.BasicLib.Interface;

/// <summary>An object's own events, by ids that only the object gives a meaning.</summary>
public interface IEventDispatcher
{
    void AddEventListener(int type, OnBubbleEventHandler function);

    /// <summary>Tells the handlers of the id and gives the payload back to its pool; false when nobody ever listened to the id.</summary>
    bool DispatchEvent(int eventId, VarStore? varStore);

    bool HasEventListener(int type);

    void RemoveEventListener(int type, OnBubbleEventHandler function);

    void RemoveEventListeners();
}
