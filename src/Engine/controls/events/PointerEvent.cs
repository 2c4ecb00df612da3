using System.Numerics;

namespace Velmora.Engine;

public enum PointerButton
{
    /// <summary>The left mouse button, or a finger.</summary>
    Primary,
    Right,
    Middle,
}

/// <summary>
/// Where a finger or the mouse is and what it does. There is one for each pointer, which goes on changing:
/// take out what is needed later. Positions are pixels of the picture from its lower left corner.
/// </summary>
public sealed class PointerEvent(int pointerId, PointerButton button)
{
    /// <summary>The number of the touch; the mouse is 0, whatever its button.</summary>
    public int PointerId { get; } = pointerId;

    public PointerButton Button { get; } = button;

    /// <summary>Whether this is the first finger, or the mouse with its left button.</summary>
    public bool IsPrimary => PointerId == 0 && Button == PointerButton.Primary;

    public Vector2 Position { get; internal set; }

    /// <summary>How far the pointer moved since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where the touch began.</summary>
    public Vector2 PressPosition { get; internal set; }

    /// <summary>When the touch began, see <see cref="Time.Real"/>.</summary>
    public double PressTime { get; internal set; }

    /// <summary>The camera that shows what was touched.</summary>
    public Camera? PressCamera { get; internal set; }

    /// <summary>How far the wheel turned, in notches; up and right are positive.</summary>
    public Vector2 Scroll { get; internal set; }

    /// <summary>The topmost element under the pointer now, or null.</summary>
    public SceneObject? Over { get; internal set; }

    /// <summary>The element that took the press, or null.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The element that is dragged, or would be; null when there is none.</summary>
    public SceneObject? Dragged { get; internal set; }

    public bool IsDragging { get; internal set; }

    /// <summary>Whether the touch can still become a click. Handlers that use it for something else set this to false.</summary>
    public bool CanClick { get; set; }

    /// <summary>Whether the finger may tremble a little before a drag begins. Elements that follow the finger at once set this to false when a drag may begin.</summary>
    public bool HasDragThreshold { get; set; }
}
