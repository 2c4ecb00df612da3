using System.Numerics;
using System.Text;

namespace Velmora.Engine;

internal enum InputEventKind
{
    TouchDown,
    Move,
    TouchUp,
    TouchCancel,
    KeyDown,
    KeyUp,
    Stroke,
    Scroll,
    Wait,
}

/// <summary>One thing that the player did, waiting in the queue of <see cref="Hands"/> for its frame.</summary>
internal readonly record struct InputEvent(InputEventKind Kind)
{
    public int Touch { get; init; }

    /// <summary>Where it happened, or how far the wheel turned.</summary>
    public Vector2 Position { get; init; }

    public Key Key { get; init; }

    public Rune Character { get; init; }

    /// <summary>How long a wait lasts.</summary>
    public float Seconds { get; init; }
}
