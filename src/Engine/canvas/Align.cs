using System.Numerics;

namespace Velmora.Engine;

/// <summary>Where something lies within a larger rectangle.</summary>
public enum Align
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

internal static class AlignExtensions
{
    /// <summary>How much of the free room lies to the left (x) and below (y), 0 to 1.</summary>
    public static Vector2 Share(this Align align) => new((int)align % 3 / 2f, 1f - (int)align / 3 / 2f);
}
