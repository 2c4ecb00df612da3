using System.Numerics;
using System.Text;

namespace Velmora.Engine;

internal enum DeedKind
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

/// <summary>One thing that hands did, waiting for its frame.</summary>
internal readonly record struct Deed(DeedKind Kind)
{
    public int Touch { get; init; }

    /// <summary>Where it happened, or how far the wheel turned.</summary>
    public Vector2 Position { get; init; }

    public Key Key { get; init; }

    public Rune Character { get; init; }

    /// <summary>How long a wait lasts.</summary>
    public float Seconds { get; init; }
}
