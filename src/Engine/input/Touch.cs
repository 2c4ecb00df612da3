using System.Numerics;

namespace Velmora.Engine;

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Canceled,
}

/// <summary>A finger, or the left mouse button as touch 0, in this frame. Positions are pixels of the picture from its lower left corner.</summary>
public record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta)
{
    public readonly bool IsOver => Phase is TouchPhase.Ended or TouchPhase.Canceled;
}
