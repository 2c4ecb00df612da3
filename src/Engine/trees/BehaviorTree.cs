namespace Velmora.Engine;

/// <summary>
/// Lets an object act by a behaviour tree. Running it starts no task before the next tick, so whoever takes the object
/// from a pool can still set the tree's variables; they keep their values when the tree stops and runs again.
/// </summary>
public sealed class BehaviorTree : Component
{
    private readonly Dictionary<string, Delegate> _handlers = [];
    private TreeAsset? _asset;
    private GrownTree? _grown;

    // Incremented whenever all tasks are ended; a tick that began with another value is out of date and stops.
    private int _lives;
    private int _tickedLife;
    private bool _hasWarned;

    /// <summary>What the tree consists of. Another asset on a running tree ends the old one, and the new one runs.</summary>
    public TreeAsset? Asset
    {
        get => _asset;
        set
        {
            if (!ReferenceEquals(value, _asset))
            {
                LeaveTasks();
                _asset = value;
                _grown = null;
                RunIfWanted();
            }
        }
    }

    /// <summary>Whether the tree runs by itself as soon as the component is switched on; else it waits for <see cref="Run"/>.</summary>
    public bool StartsWhenEnabled { get; set; } = true;

    [NotCopied]
    public bool IsRunning { get; private set; }

    [NotCopied]
    public bool IsPaused { get; private set; }

    /// <summary>Whether the tree was stopped or restarted since this tick began, so that the rest of the tick must do nothing.</summary>
    internal bool IsTickOver => _tickedLife != _lives;

    /// <summary>Starts the tree from its beginning in the next tick, or lets a paused one go on.</summary>
    public void Run()
    {
        IsRunning = true;
        Resume();
    }

    /// <summary>Ends all tasks. The next run begins anew.</summary>
    public void Stop()
    {
        IsRunning = IsPaused = false;
        LeaveTasks();
    }

    /// <summary>Holds a running tree where it stands.</summary>
    public void Pause() => SetPaused(IsRunning);

    public void Resume() => SetPaused(false);

    /// <summary>The tree's variable with this name, or null.</summary>
    public SharedVariable? GetVariable(string name) => Grow()?.Variables.GetValueOrDefault(name);

    /// <summary>Hands a value to every task of this tree that waits for the event; false when none does.</summary>
    public bool SendEvent<T>(string name, T value)
    {
        if (_handlers.GetValueOrDefault(name) is not Action<T> handlers)
        {
            return false;
        }
        foreach (Action<T> handler in Delegate.EnumerateInvocationList(handlers))
        {
            try
            {
                handler(value);
            }
            catch (Exception failure)
            {
                Log.Error(failure, $"The event '{name}' in the tree of '{Name}'");
            }
        }
        return true;
    }

    public void RegisterEvent<T>(string name, Action<T> handler) =>
        _handlers[name] = Delegate.Combine(_handlers.GetValueOrDefault(name), handler);

    public void UnregisterEvent<T>(string name, Action<T> handler)
    {
        if (Delegate.Remove(_handlers.GetValueOrDefault(name), handler) is { } left)
        {
            _handlers[name] = left;
        }
        else
        {
            _handlers.Remove(name);
        }
    }

    protected override void OnEnable()
    {
        RunningTrees.Add(this);
        RunIfWanted();
    }

    protected override void OnDisable()
    {
        RunningTrees.Remove(this);
        Stop();
    }

    protected override void LateUpdate()
    {
        if (!IsPaused)
        {
            CallActive(static task => task.OnLateUpdate());
        }
    }

    internal void Tick()
    {
        if (!IsRunning || IsPaused)
        {
            return;
        }
        if (Grow() is not { } tree)
        {
            WarnOfMissingAsset();
            return;
        }
        _tickedLife = _lives;
        SetUp(tree);
        if (tree.Root.Tick() != TreeStatus.Running)
        {
            Stop();
        }
    }

    /// <summary>Makes a callback of a task; what it throws is logged and goes no further.</summary>
    internal void Call(TreeTask task, Action<TreeTask> call)
    {
        try
        {
            call(task);
        }
        catch (Exception failure)
        {
            Report(task, failure);
        }
    }

    internal void Report(TreeTask task, Exception failure)
    {
        if (!task.HasFailed)
        {
            task.HasFailed = true;
            Log.Error(failure, $"{task.GetType().Name} in the tree of '{Name}'");
        }
    }

    private GrownTree? Grow() => _grown ??= _asset == null ? null : _asset.Grow(this);

    private void RunIfWanted()
    {
        if (StartsWhenEnabled && IsActiveAndEnabled && _asset != null)
        {
            Run();
        }
    }

    private void SetUp(GrownTree tree)
    {
        if (tree.IsSetUp)
        {
            return;
        }
        tree.IsSetUp = true;
        foreach (TreeTask task in tree.Tasks)
        {
            task.HasFailed = false;
            if (!IsTickOver)
            {
                Call(task, static ready => ready.OnAwake());
            }
        }
        foreach (TreeTask task in tree.Tasks)
        {
            if (tree.HasRun && !IsTickOver)
            {
                Call(task, static ready => ready.OnBehaviorRestart());
            }
        }
        tree.HasRun = true;
    }

    private void LeaveTasks()
    {
        _lives++;
        _hasWarned = false;
        if (_grown is not { IsSetUp: true } left)
        {
            return;
        }
        // The callbacks may run the tree again or give it another asset; what follows must not touch that new run.
        left.IsSetUp = false;
        left.Root.End();
        foreach (TreeTask task in left.Tasks)
        {
            Call(task, static over => over.OnBehaviorComplete());
        }
    }

    private void SetPaused(bool paused)
    {
        if (IsPaused != paused)
        {
            IsPaused = paused;
            CallActive(paused ? static task => task.OnPause(true) : static task => task.OnPause(false));
        }
    }

    private void CallActive(Action<TreeTask> call)
    {
        if (_grown is { IsSetUp: true } tree)
        {
            foreach (TreeTask task in tree.Tasks)
            {
                if (task.IsActive)
                {
                    Call(task, call);
                }
            }
        }
    }

    private void WarnOfMissingAsset()
    {
        if (!_hasWarned)
        {
            _hasWarned = true;
            Log.Warning($"'{Name}' should act by a behaviour tree, but has none.");
        }
    }
}
