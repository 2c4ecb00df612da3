namespace Velmora.BasicLib.Task;

/// <summary>Work for a later frame. Two tasks of one class with one id are the same work, done once.</summary>
public class DelayTask : IPool
{
    /// <summary>The frame from which the task is due.</summary>
    public int targetFrame { get; set; }

    public long taskUid { get; set; }

    public Type type => GetType();

    public override bool Equals(object? obj) => obj is DelayTask other && other.type == type && other.taskUid == taskUid;

    public override int GetHashCode() => (int)taskUid;

    public virtual void Allocate()
    {
    }

    public virtual void Destroy()
    {
    }

    public virtual void Instance()
    {
    }

    public virtual void Recycle() => taskUid = 0;

    /// <summary>Does the work.</summary>
    public virtual void Execute()
    {
    }
}
