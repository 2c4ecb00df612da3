namespace GameLogic.Client;

/// <summary>Whether the tree was sent an event since the task was asked last. It hears of those that come between two runs as well.</summary>
public class CheckRecivedEvent : ConditionTask
{
    private bool eventReceived;
    private bool registered;

    public SharedString eventName { get; set; } = "";

    /// <summary>Gets what came with the event.</summary>
    public SharedVarStore storedValue { get; set; } = new();

    protected override void OnStart()
    {
        if (!registered)
        {
            registered = true;
            Tree.RegisterEvent<VarStore>(eventName.Value!, ReceivedEvent);
        }
    }

    protected override TreeStatus OnUpdate() => eventReceived ? TreeStatus.Success : TreeStatus.Failure;

    protected override void OnEnd()
    {
        if (eventReceived)
        {
            Unregister();
        }
    }

    protected override void OnBehaviorComplete() => Unregister();

    private void ReceivedEvent(VarStore varStore)
    {
        eventReceived = true;
        if (storedValue.IsBound)
        {
            // The last event counts.
            storedValue.Release();
            storedValue.Value = varStore;
        }
        else
        {
            LogUtils.Warning("CheckRecivedEvent::ReceivedEvent varStore is null.");
        }
    }

    private void Unregister()
    {
        if (registered)
        {
            Tree.UnregisterEvent<VarStore>(eventName.Value!, ReceivedEvent);
        }
        eventReceived = registered = false;
    }
}
