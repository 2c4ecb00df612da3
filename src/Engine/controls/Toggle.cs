namespace Velmora.Engine;

/// <summary>Is on or off, and changes at each tap.</summary>
public class Toggle : Control, IClickHandler, ISubmitHandler
{
    private const float SecondsToFade = 0.1f;

    private ToggleGroup? _group;
    private bool _isOn;

    /// <summary>The mark that fades in while the toggle is on.</summary>
    public Graphic? Mark { get; set; }

    /// <summary>What else is seen only while the toggle is on.</summary>
    public List<Graphic> Checks { get; set; } = [];

    /// <summary>What is seen only while the toggle is off.</summary>
    public List<Graphic> CheckBacks { get; set; } = [];

    /// <summary>Raised with the new state, by the player's change and by code alike.</summary>
    public Signal<bool> Changed { get; } = new();

    /// <summary>Of the toggles of one group at most one is on.</summary>
    public ToggleGroup? Group
    {
        get => _group;
        set
        {
            if (_group == value)
            {
                return;
            }
            Leave();
            _group = value;
            Join();
        }
    }

    public bool IsOn
    {
        get => _isOn;
        set => Set(value);
    }

    /// <summary>Changes the state, with or without telling <see cref="Changed"/>. The group may turn the toggle back on.</summary>
    public void Set(bool isOn, bool tells = true)
    {
        if (_isOn == isOn)
        {
            return;
        }
        _isOn = isOn;
        if (_group != null && IsActiveAndEnabled)
        {
            if (isOn || (!_group.AnyTogglesOn && !_group.AllowSwitchOff))
            {
                _isOn = true;
                _group.NotifyToggleOn(this);
            }
        }
        Show(atOnce: false);
        if (tells)
        {
            Changed.Raise(_isOn);
        }
    }

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Primary)
        {
            Switch();
        }
    }

    public virtual void OnSubmit() => Switch();

    protected override void OnEnable()
    {
        Join();
        Show(atOnce: true);
    }

    protected override void OnDisable()
    {
        Leave();
        base.OnDisable();
    }

    /// <summary>Does what a tap does; nothing while the toggle cannot be used.</summary>
    protected virtual void Switch()
    {
        if (IsUsable)
        {
            IsOn = !IsOn;
        }
    }

    /// <summary>Brings what is seen in line with the state.</summary>
    protected virtual void Show(bool atOnce)
    {
        if (Mark != null)
        {
            Mark.Fade(_isOn ? 1f : 0f, atOnce ? 0f : SecondsToFade);
        }
        Checks.ForEach(check => check.Fade(_isOn ? 1f : 0f));
        CheckBacks.ForEach(back => back.Fade(_isOn ? 0f : 1f));
    }

    private void Join()
    {
        if (_group != null && IsActiveAndEnabled)
        {
            _group.Register(this);
        }
    }

    private void Leave()
    {
        if (_group != null)
        {
            _group.Unregister(this);
        }
    }
}
