namespace Velmora.Engine;

/// <summary>
/// A piece of behaviour on a scene object. Override the callbacks that are needed; the others cost nothing.
/// An exception in a callback is logged with the object's name and stops nobody else.
/// </summary>
public abstract class Component : EngineObject
{
    private bool _enabled = true;
    private bool _isOn;

    /// <summary>The object that carries this component. Set before any callback runs.</summary>
    public SceneObject SceneObject { get; internal set; } = null!;

    public Transform Transform => SceneObject.Transform;

    public override string Name
    {
        get => SceneObject.Name;
        set => SceneObject.Name = value;
    }

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled != value)
            {
                _enabled = value;
                Refresh();
            }
        }
    }

    /// <summary>Whether the component is enabled on an object that is active.</summary>
    public bool IsActiveAndEnabled => _isOn;

    internal bool IsAwake { get; private set; }

    internal bool IsStarted { get; private set; }

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class => SceneObject.GetComponentInChildren<T>(includeInactive);

    public T? GetComponentInParent<T>() where T : class => SceneObject.GetComponentInParent<T>();

    /// <summary>Runs the steps of the routine, the first one inside this call, then one a frame, until it ends or is stopped, or the object is switched off or destroyed.</summary>
    public Routine StartRoutine(System.Collections.IEnumerator steps) => Routine.Start(this, steps);

    /// <summary>Stops a routine. Null does no harm, nor does one that has ended.</summary>
    public static void StopRoutine(Routine? routine) => routine?.Stop();

    /// <summary>Runs once, when the object is active for the first time: inside the call that adds the component, as a rule.</summary>
    protected virtual void Awake()
    {
    }

    protected virtual void OnEnable()
    {
    }

    /// <summary>Runs once, before the first <see cref="Update"/>.</summary>
    protected virtual void Start()
    {
    }

    /// <summary>Runs once a physics step, 60 times a second of game time.</summary>
    protected virtual void FixedUpdate()
    {
    }

    protected virtual void Update()
    {
    }

    /// <summary>Runs once a frame after every <see cref="Update"/>, tween, tree and physics step.</summary>
    protected virtual void LateUpdate()
    {
    }

    /// <summary>Runs once a frame: the place to ask for the controls of <see cref="Gui"/>.</summary>
    protected virtual void OnGui()
    {
    }

    protected virtual void OnDisable()
    {
    }

    /// <summary>Runs when a component that was awake is destroyed.</summary>
    protected virtual void OnDestroy()
    {
    }

    /// <summary>Runs when the window is minimised (true) and when it is back (false).</summary>
    protected virtual void OnApplicationPause(bool paused)
    {
    }

    protected virtual void OnApplicationQuit()
    {
    }

    /// <summary>Called on a fresh copy of a template, before it wakes: the place to take over what plain copying cannot.</summary>
    protected virtual void OnCopied(Component original)
    {
    }

    /// <summary>The callbacks that <see cref="Schedule"/> makes, one for each phase of the frame.</summary>
    internal static class Calls
    {
        public static readonly Action<Component> Update = static component => component.Update();
        public static readonly Action<Component> FixedUpdate = static component => component.FixedUpdate();
        public static readonly Action<Component> LateUpdate = static component => component.LateUpdate();
        public static readonly Action<Component> Gui = static component => component.OnGui();
        public static readonly Action<Component> Pause = static component => component.OnApplicationPause(App.IsPaused);
        public static readonly Action<Component> Quit = static component => component.OnApplicationQuit();
    }

    internal void TellCopied(Component original)
    {
        try
        {
            OnCopied(original);
        }
        catch (Exception failure)
        {
            Callback.Report(this, failure);
        }
    }

    internal void Wake()
    {
        if (!IsAwake && !IsDestroyed)
        {
            IsAwake = true;
            Schedule.Add(this);
            Callback.Run(this, static component => component.Awake());
        }
    }

    /// <summary>Calls OnEnable or OnDisable when the component's own switch or its object's activity has changed.</summary>
    internal void Refresh()
    {
        bool on = _enabled && IsAwake && !IsDestroyed && SceneObject.ActiveInHierarchy;
        if (on == _isOn)
        {
            return;
        }
        _isOn = on;
        Transform.Changed();
        if (on)
        {
            if (!IsStarted)
            {
                Schedule.AddStart(this);
            }
            Callback.Run(this, static component => component.OnEnable());
        }
        else
        {
            Callback.Run(this, static component => component.OnDisable());
        }
    }

    internal void Begin()
    {
        if (_isOn && !IsStarted)
        {
            IsStarted = true;
            Callback.Run(this, static component => component.Start());
        }
    }

    private protected override void TearDown()
    {
        if (_isOn)
        {
            _isOn = false;
            Transform.Changed();
            Callback.Run(this, static component => component.OnDisable());
        }
        Routine.StopAll(this);
        if (IsAwake)
        {
            Callback.Run(this, static component => component.OnDestroy());
            Schedule.Remove(this);
        }
        SceneObject.Forget(this);
    }
}
