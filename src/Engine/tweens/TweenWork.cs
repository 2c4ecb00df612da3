namespace Velmora.Engine;

internal interface IRetargetable<in TValue>
{
    void Retarget(TValue end, float seconds);
}

/// <summary>The clock and the callbacks of one move. The object serves many moves, one after the other.</summary>
internal abstract class TweenWork
{
    private Ease _ease;
    private Curve? _curve;
    private float _elapsed;
    private bool _hasBegun;
    private int _runs;

    /// <summary>How many moves have ended. A <see cref="Tween"/> of an earlier one compares this and does nothing.</summary>
    public int Life { get; private set; }

    /// <summary>Whether the move has ended and the object waits to be used again.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The move ends when this object is destroyed; null for none.</summary>
    public EngineObject? Owner { get; set; }

    public float Delay { get; set; }
    public bool IsInRealTime { get; set; }
    public bool IsPaused { get; set; }
    public Action? Started { get; set; }
    public Action? Stepped { get; set; }
    public Action? Completed { get; set; }
    public Action? Killed { get; set; }

    protected float Seconds { get; set; }

    public void SetEase(Ease ease, Curve? curve) => (_ease, _curve) = (ease, curve);

    public void Advance(float gameDelta, float realDelta)
    {
        float delta = IsInRealTime ? realDelta : gameDelta;
        if (IsOver || IsPaused || delta <= 0f)
        {
            return;
        }
        if (Owner is { IsDestroyed: true })
        {
            Kill(complete: false);
            return;
        }
        _elapsed += delta;
        if (_elapsed < Delay)
        {
            return;
        }
        // A callback may end the move or send it somewhere else; then the rest of this step is out of date.
        int run = _runs;
        if (!_hasBegun)
        {
            _hasBegun = true;
            Run(Started);
        }
        float time = _elapsed - Delay;
        // Written this way round so that a duration of NaN ends at once.
        bool isLast = !(time < Seconds);
        if (run == _runs)
        {
            Step(isLast ? 1f : time / Seconds);
        }
        if (isLast && run == _runs)
        {
            End();
            Run(Completed);
            Run(Killed);
        }
    }

    public void Kill(bool complete)
    {
        // Marked as ended before any callback runs: they may kill it again, or begin the next move of the same target.
        End();
        if (complete && Owner is not { IsDestroyed: true })
        {
            Step(1f);
            Run(Completed);
        }
        Run(Killed);
    }

    public void Restart()
    {
        if (_hasBegun)
        {
            Set(0f);
        }
        _hasBegun = false;
        Rewind();
    }

    /// <summary>Makes the object ready for its next move.</summary>
    public virtual void Clear()
    {
        IsOver = IsInRealTime = IsPaused = _hasBegun = false;
        _elapsed = Delay = 0f;
        Owner = null;
        Started = Stepped = Completed = Killed = null;
        SetEase(Ease.Unset, null);
    }

    /// <summary>Sets the value that lies at this part of the way. The first call takes the start value.</summary>
    protected abstract void Apply(float way);

    protected void Rewind()
    {
        _elapsed = 0f;
        _runs++;
    }

    protected void SkipDelay()
    {
        Delay = 0f;
        _hasBegun = true;
    }

    private void Step(float part)
    {
        if (Set(_curve?.Evaluate(part * _curve.Duration) ?? (part < 1f ? EaseCurves.At(_ease, part) : 1f)))
        {
            Run(Stepped);
        }
    }

    private bool Set(float way)
    {
        try
        {
            Apply(way);
            return true;
        }
        catch (Exception failure)
        {
            Report(failure);
            // Ended, since it would fail again in every frame.
            if (!IsOver)
            {
                Kill(complete: false);
            }
            return false;
        }
    }

    private void End()
    {
        IsOver = true;
        Life++;
        _runs++;
    }

    private void Run(Action? call)
    {
        try
        {
            call?.Invoke();
        }
        catch (Exception failure)
        {
            Report(failure);
        }
    }

    private void Report(Exception failure) => Log.Error(failure, ReferenceEquals(Owner, null) ? "A tween" : $"A tween of '{Owner.Name}'");
}

/// <summary>The moving of one kind of value on one kind of target.</summary>
internal sealed class TweenWork<TTarget, TValue> : TweenWork, IRetargetable<TValue>
{
    private TTarget _target = default!;
    private Func<TTarget, TValue> _get = null!;
    private Action<TTarget, TValue> _set = null!;
    private Func<TValue, TValue, float, TValue> _between = null!;
    private TValue _start = default!;
    private TValue _end = default!;
    private bool _hasStart;

    public Tween Begin(TTarget target, Func<TTarget, TValue> get, Action<TTarget, TValue> set, TValue end, float seconds)
    {
        _between = Between.Of<TValue>();
        (_target, _get, _set, _end, Seconds) = (target, get, set, end, seconds);
        Owner = typeof(TTarget).IsValueType ? null : target as EngineObject;
        return RunningTweens.Add(this);
    }

    public void Retarget(TValue end, float seconds)
    {
        (_start, _end, Seconds, _hasStart) = (_get(_target), end, seconds, true);
        Rewind();
        SkipDelay();
    }

    public override void Clear()
    {
        base.Clear();
        (_target, _get, _set, _hasStart) = (default!, null!, null!, false);
    }

    protected override void Apply(float way)
    {
        if (!_hasStart)
        {
            _start = _get(_target);
            _hasStart = true;
        }
        _set(_target, way == 1f ? _end : _between(_start, _end, way));
    }
}
