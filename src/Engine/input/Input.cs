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
public record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Delta);

/// <summary>What the player did since the last frame. The host fills it in; the game reads it.</summary>
public static class Input
{
    /// <summary>The touches of this frame, ended ones included for one frame.</summary>
    public static List<Touch> Touches { get; } = [];

    public static Vector2 PointerPosition { get; set; }

    public static Vector2 Wheel { get; set; }

    /// <summary>The characters typed since the last frame.</summary>
    public static string TypedText { get; set; } = "";
}
