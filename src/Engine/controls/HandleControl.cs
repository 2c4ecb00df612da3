namespace Velmora.Engine;

/// <summary>A number that the player changes by dragging a handle along a track.</summary>
public abstract class HandleControl(float value) : Control, IDragHandler
{
    private float _value = value;

    /// <summary>Moves within its parent, the track.</summary>
    public RectTransform? Handle { get; set; }

    /// <summary>Raised with the new value, by the player's change and by code alike.</summary>
    public Signal<float> Changed { get; } = new();

    public float Value
    {
        get => _value;
        set => Set(value);
    }

    protected override bool GivesWay => false;

    /// <summary>Changes the value, with or without telling <see cref="Changed"/>.</summary>
    public void Set(float value, bool tells = true)
    {
        value = Fit(value);
        bool isNew = value != _value;
        _value = value;
        Show();
        if (isNew && tells)
        {
            Changed.Raise(value);
        }
    }

    void IDragHandler.OnDragPossible(PointerEvent e) => e.HasDragThreshold = false;

    public virtual void OnDrag(PointerEvent e)
    {
        if (IsPressed)
        {
            Follow(e);
        }
    }

    protected override void OnEnable() => Show();

    /// <summary>The possible value that is nearest to this one.</summary>
    protected abstract float Fit(float value);

    /// <summary>Takes the value at which the finger holds the handle.</summary>
    protected abstract void Follow(PointerEvent e);

    /// <summary>Puts the handle where the value says.</summary>
    protected abstract void Show();
}
