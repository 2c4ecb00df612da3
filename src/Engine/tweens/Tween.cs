namespace Velmora.Engine;

/// <summary>
/// Moves a value to its end over time. Once that has ended, the calls of this handle do nothing any more,
/// so it may be kept as long as one likes. Moves whose target is destroyed end by themselves.
/// </summary>
public readonly record struct Tween
{
    private readonly TweenWork? _work;
    private readonly int _life;

    internal Tween(TweenWork work)
    {
        _work = work;
        _life = work.Life;
    }

    /// <summary>Whether the move is still to come or under way. False inside its complete and kill callbacks.</summary>
    public bool IsActive => Work is not null;

    private TweenWork? Work => _work?.Life == _life ? _work : null;

    /// <summary>
    /// Moves a value of the target from where it stands when the move begins. Numbers, vectors and colours can move.
    /// With static functions this allocates nothing.
    /// </summary>
    public static Tween To<TTarget, TValue>(TTarget target, Func<TTarget, TValue> get, Action<TTarget, TValue> set, TValue end, float seconds) =>
        RunningTweens.Take<TweenWork<TTarget, TValue>>().Begin(target, get, set, end, seconds);

    /// <summary>Moves whatever the two functions read and write.</summary>
    public static Tween To<TValue>(Func<TValue> get, Action<TValue> set, TValue end, float seconds) =>
        To((get, set), static both => both.get(), static (both, value) => both.set(value), end, seconds);

    /// <summary>Hands over a number on its way from one value to another.</summary>
    public static Tween Count(float from, float to, float seconds, Action<float> set) =>
        To((from, set), static both => both.from, static (both, value) => both.set(value), to, seconds);

    /// <summary>Lets a text appear letter by letter, its tags always whole.</summary>
    public static Tween Type(string text, float seconds, Action<string> show)
    {
        TypedText typed = new(text, show);
        return To(typed, static _ => 0f, static (target, letters) => target.Show(letters), (float)typed.Length, seconds).SetEase(Ease.Linear);
    }

    /// <summary>Ends every move there is, with or without taking the values to their ends.</summary>
    public static void KillAll(bool complete = false) => RunningTweens.KillAll(complete);

    public Tween SetEase(Ease ease)
    {
        Work?.SetEase(ease, null);
        return this;
    }

    /// <summary>Eases by a curve, stretched over the move's time: 0 is the start value, 1 the end value.</summary>
    public Tween SetEase(Curve curve)
    {
        Work?.SetEase(Ease.Unset, curve);
        return this;
    }

    public Tween SetDelay(float seconds)
    {
        Work?.Delay = seconds;
        return this;
    }

    /// <summary>Ends the move when this object is destroyed. Not needed for targets that are engine objects.</summary>
    public Tween OwnedBy(EngineObject owner)
    {
        Work?.Owner = owner;
        return this;
    }

    /// <summary>Goes by real time, whatever <see cref="Time.Scale"/> says.</summary>
    public Tween InRealTime()
    {
        Work?.IsInRealTime = true;
        return this;
    }

    /// <summary>Runs when the delay is over, before the first step.</summary>
    public Tween OnStart(Action call)
    {
        Work?.Started = call;
        return this;
    }

    /// <summary>Runs each time the value has been set.</summary>
    public Tween OnStep(Action call)
    {
        Work?.Stepped = call;
        return this;
    }

    /// <summary>Runs when the value has reached its end, also by a kill that completes.</summary>
    public Tween OnComplete(Action call)
    {
        Work?.Completed = call;
        return this;
    }

    /// <summary>Runs last, however the move ended: the place to forget the handle.</summary>
    public Tween OnKill(Action call)
    {
        Work?.Killed = call;
        return this;
    }

    /// <summary>Ends the move inside this call. Completing sets the end value and runs the step and complete callbacks first.</summary>
    public void Kill(bool complete = false) => Work?.Kill(complete);

    public void Pause() => Work?.IsPaused = true;

    public void Resume() => Work?.IsPaused = false;

    /// <summary>Goes back to the start value and begins again, delay included.</summary>
    public void Restart() => Work?.Restart();

    /// <summary>Heads for another end from where the value stands now, without a delay.</summary>
    public void Retarget<TValue>(TValue end, float seconds)
    {
        if (Work is { } work)
        {
            (work as IRetargetable<TValue> ?? throw new ArgumentException($"This tween does not move a {typeof(TValue).Name}.")).Retarget(end, seconds);
        }
    }
}
