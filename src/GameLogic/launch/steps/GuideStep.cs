namespace Launch;

/// <summary>A step of the launch. It begins its work in <see cref="Start"/> and tells later, through its own events, how that went.</summary>
public abstract class GuideStep : EventDispatcherAsync, IGuideStep
{
    public virtual int msgBoxType { get; set; }

    public virtual int tryCount { get; set; }

    public abstract void ReTry();

    public abstract void Start();

    public abstract string ToError();

    public abstract string ToMessage();

    /// <summary>Has the next step begin, or this one try again.</summary>
    protected void Finish() => Finish(isGood: true);

    protected void Finish(bool isGood) => Report(isGood ? GuideQueue.GuideStep_Finished : GuideQueue.GuideStep_Error);

    private void Report(int eventId) => DispatchEventAsync(eventId, VarStore.CreateVarStore().AddObject(this));
}
