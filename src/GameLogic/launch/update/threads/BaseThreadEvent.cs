namespace Velmora.BasicLib.Download;

/// <summary>Work that goes on beside the game in short steps, none of which waits for anything.</summary>
public abstract class BaseThreadEvent
{
    /// <summary>The first step.</summary>
    public virtual void Begin()
    {
    }

    /// <summary>Every other step.</summary>
    public abstract void OnUpdate();

    /// <summary>A step has failed with an exception; the work goes on.</summary>
    public virtual void Reset()
    {
    }

    /// <summary>There will be no more steps.</summary>
    public virtual void End()
    {
    }
}
