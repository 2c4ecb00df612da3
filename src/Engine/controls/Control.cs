using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// An element that the player uses. It shows its state with all that stands on it: smaller and darker while it is
/// pressed, grey while it is switched off. Its own scale and colours stay as they are.
/// </summary>
public abstract class Control : Component, IPressHandler, ISelectHandler
{
    private const float PressedScale = 0.96f;
    private const float PressedLight = 0.82f;
    private const float SecondsToPress = 0.05f;
    private const float SecondsToRelease = 0.12f;

    private static readonly Color s_off = new(0.85f, 0.85f, 0.85f);

    private bool _isInteractable = true;
    private SmoothValue _press;

    /// <summary>Whether the player can use it.</summary>
    public bool Interactable
    {
        get => _isInteractable;
        set
        {
            if (_isInteractable != value)
            {
                _isInteractable = value;
                Transform.Changed();
                if (!value)
                {
                    LetGo();
                }
            }
        }
    }

    public bool IsPressed { get; private set; }

    public bool IsSelected => EventSystem.Selected == SceneObject;

    /// <summary>Whether it can be used right now.</summary>
    protected bool IsUsable => _isInteractable && IsActiveAndEnabled;

    /// <summary>Whether it shrinks while it is pressed.</summary>
    protected virtual bool GivesWay => true;

    public void Select() => EventSystem.Select(SceneObject);

    public virtual void OnPointerDown(PointerEvent e)
    {
        if (IsUsable && e.Button == PointerButton.Primary)
        {
            Select();
            SetPressed(true);
        }
    }

    public virtual void OnPointerUp(PointerEvent e) => SetPressed(false);

    public virtual void OnSelect() => Transform.Changed();

    public virtual void OnDeselect() => Transform.Changed();

    protected override void OnDisable() => LetGo();

    /// <summary>Adds the control's state to how everything on it is drawn.</summary>
    internal void Shade(ref CanvasShade shade, in Matrix3x2 toPixels)
    {
        if (!_isInteractable)
        {
            shade.IsGrey = true;
            shade.Tint *= s_off;
        }
        float press = _press.Value;
        if (press > 0f)
        {
            float light = 1f - (1f - PressedLight) * press;
            shade.Tint *= new Color(light, light, light);
            shade.Scale(1f - (1f - PressedScale) * press, Vector2.Transform(((RectTransform)Transform).Rect.Center, toPixels));
        }
        if (_press.IsMoving)
        {
            Transform.Changed();
        }
    }

    private void LetGo()
    {
        SetPressed(false);
        if (IsSelected)
        {
            EventSystem.Select(null);
        }
    }

    private void SetPressed(bool isPressed)
    {
        if (IsPressed != isPressed)
        {
            IsPressed = isPressed;
            if (GivesWay)
            {
                _press.MoveTo(isPressed ? 1f : 0f, isPressed ? SecondsToPress : SecondsToRelease);
            }
            Transform.Changed();
        }
    }
}
