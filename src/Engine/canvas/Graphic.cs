using System.Numerics;

namespace Velmora.Engine;

/// <summary>Base of everything that draws on a canvas.</summary>
public abstract class Graphic : Component
{
    private Color _color = Color.White;
    private Material? _material;
    private bool _isRaycastTarget = true;
    private SmoothValue _presence = new(1f);

    public virtual Color Color
    {
        get => _color;
        set => Set(ref _color, value);
    }

    /// <summary>Null for the default material.</summary>
    public Material? Material
    {
        get => _material;
        set
        {
            _material = value;
            Repaint();
        }
    }

    /// <summary>Whether touches hit the element or reach what lies behind it.</summary>
    public bool IsRaycastTarget
    {
        get => _isRaycastTarget;
        set => Set(ref _isRaycastTarget, value);
    }

    public RectTransform RectTransform => (RectTransform)Transform;

    /// <summary>The nearest canvas above, or null.</summary>
    public Canvas? Canvas => GetComponentInParent<Canvas>();

    /// <summary>Draws the element in its own space, see <see cref="RectTransform.Rect"/>. Called only after something changed.</summary>
    protected internal abstract void Paint(CanvasPen pen);

    /// <summary>Whether a touch at this point of the element's own space hits it.</summary>
    public virtual bool Hits(Vector2 point) => RectTransform.Rect.Contains(point);

    /// <summary>Lets the element appear (1) or vanish (0), by real time. Its colour stays as it is.</summary>
    public void Fade(float alpha, float seconds = 0f)
    {
        _presence.MoveTo(alpha, seconds);
        Repaint();
    }

    /// <summary>How far the element is faded in. While that changes, it is drawn again.</summary>
    internal float Presence
    {
        get
        {
            if (_presence.IsMoving)
            {
                Repaint();
            }
            return _presence.Value;
        }
    }

    /// <summary>Requests a repaint before the next picture.</summary>
    protected void Repaint() => Transform.Changed();

    /// <summary>Stores a setting and repaints when it is a new one.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            Repaint();
        }
    }
}
