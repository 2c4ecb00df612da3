namespace Velmora.Engine;

public enum TreeStatus
{
    Success,
    Failure,
    Running,
}

/// <summary>
/// A part of a behaviour tree. It becomes active when its turn comes, is updated once a tick while it answers
/// <see cref="TreeStatus.Running"/>, and ends. Any callback may stop its own tree, start it anew, give it another
/// asset or destroy it: whatever the tick under way would still have done is then left out.
/// </summary>
[NoHotPatch]
public abstract class TreeTask
{
    public BehaviorTree Tree { get; internal set; } = null!;

    public SceneObject SceneObject => Tree.SceneObject;

    public Transform Transform => Tree.Transform;

    /// <summary>Whether the tree's author wants this task to log what it does.</summary>
    public bool IsLogging { get; set; }

    /// <summary>
    /// In a selector: whether the conditions at the beginning of this branch are asked in every tick while a later
    /// branch is running. When they hold, this one takes over.
    /// </summary>
    public bool Abort { get; set; }

    /// <summary>Whether the task has started and not ended yet.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Whether a failure of the task was told since the tree started. What fails in one tick fails in the next ones too.</summary>
    internal bool HasFailed { get; set; }

    /// <summary>Whether the task only answers something, so that it can be asked at any time.</summary>
    internal virtual bool IsQuestion => false;

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    /// <summary>Runs when the task has been made, before it takes the values that the tree gives it.</summary>
    protected internal virtual void OnReset()
    {
    }

    /// <summary>Runs once each time the tree starts, before the first task does.</summary>
    protected internal virtual void OnAwake()
    {
    }

    /// <summary>Runs each time the tree starts again after it had stopped, behind <see cref="OnAwake"/>.</summary>
    protected internal virtual void OnBehaviorRestart()
    {
    }

    /// <summary>Runs each time the task becomes active.</summary>
    protected virtual void OnStart()
    {
    }

    protected virtual TreeStatus OnUpdate() => TreeStatus.Success;

    /// <summary>Runs in every frame in which the task is active, after all other work of the frame.</summary>
    protected internal virtual void OnLateUpdate()
    {
    }

    /// <summary>Runs when the task is no longer active, whatever the cause.</summary>
    protected virtual void OnEnd()
    {
    }

    /// <summary>Runs for an active task when its tree is paused (true) and when it goes on (false).</summary>
    protected internal virtual void OnPause(bool paused)
    {
    }

    /// <summary>Runs when the tree has finished or was switched off, after every task has ended.</summary>
    protected internal virtual void OnBehaviorComplete()
    {
    }

    /// <summary>Ticks the task. When the tick is out of date nothing happens, and callers ignore the result.</summary>
    internal TreeStatus Tick()
    {
        if (Tree.IsTickOver)
        {
            return TreeStatus.Running;
        }
        Begin();
        TreeStatus status = TreeStatus.Running;
        if (!Tree.IsTickOver)
        {
            try
            {
                status = OnUpdate();
            }
            catch (Exception failure)
            {
                Tree.Report(this, failure);
                status = TreeStatus.Failure;
            }
        }
        if (Tree.IsTickOver)
        {
            return TreeStatus.Running;
        }
        if (status != TreeStatus.Running)
        {
            End();
        }
        return Tree.IsTickOver ? TreeStatus.Running : status;
    }

    /// <summary>
    /// Evaluates the conditions at the beginning of the task. When they hold, the next tick goes on behind them instead of evaluating them twice.
    /// </summary>
    internal virtual bool Opens() => IsQuestion && IsYes(this);

    internal virtual void End()
    {
        if (IsActive)
        {
            IsActive = false;
            Tree.Call(this, static task => task.OnEnd());
        }
    }

    private protected void Begin()
    {
        if (!IsActive)
        {
            IsActive = true;
            Tree.Call(this, static task => task.OnStart());
        }
    }

    private protected static bool IsYes(TreeTask question)
    {
        TreeStatus answer = question.Tick();
        if (answer == TreeStatus.Running && !question.Tree.IsTickOver)
        {
            question.End();
        }
        return answer == TreeStatus.Success;
    }
}

/// <summary>A task that does something, often for a while.</summary>
public abstract class ActionTask : TreeTask;

/// <summary>A task that answers a question: success means yes.</summary>
public abstract class ConditionTask : TreeTask
{
    internal override bool IsQuestion => true;
}

/// <summary>Ends the tree it stands in.</summary>
public class StopTree : ActionTask
{
    protected override TreeStatus OnUpdate()
    {
        Tree.Stop();
        return TreeStatus.Success;
    }
}
