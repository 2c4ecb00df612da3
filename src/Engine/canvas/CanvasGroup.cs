namespace Velmora.Engine;

/// <summary>Fades an element with all below it, and can let touches through.</summary>
public class CanvasGroup : Component
{
    private float _alpha = 1f;
    private bool _blocksTouches = true;

    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha != value)
            {
                _alpha = value;
                Transform.Changed();
            }
        }
    }

    /// <summary>Whether touches can hit anything here; otherwise they reach what lies behind.</summary>
    public bool BlocksTouches
    {
        get => _blocksTouches;
        set
        {
            if (_blocksTouches != value)
            {
                _blocksTouches = value;
                Transform.Changed();
            }
        }
    }

    /// <summary>Whether a click that no element here takes ends here; otherwise it is meant for what lies behind. Drags and the wheel stay. The nearest group decides.</summary>
    public bool BlocksClicks { get; set; } = true;
}
