namespace Velmora.Engine;

/// <summary>Detects a finger that rests on the element. Such a touch does not click.</summary>
public class LongPress : Component, IPressHandler
{
    private PointerEvent? _press;

    /// <summary>How long the finger has to rest.</summary>
    public float Seconds { get; set; } = 0.5f;

    public Signal Held { get; } = new();

    public void OnPointerDown(PointerEvent e) => _press = e.Button == PointerButton.Primary ? e : null;

    public void OnPointerUp(PointerEvent e) => _press = null;

    protected override void OnDisable() => _press = null;

    protected override void Update()
    {
        if (_press is null || Time.Real < _press.PressTime + Seconds)
        {
            return;
        }
        if (!_press.IsDragging)
        {
            _press.CanClick = false;
            Held.Raise();
        }
        _press = null;
    }
}
