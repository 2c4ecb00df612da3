using System.Numerics;

namespace Velmora.Engine;

/// <summary>A rectangle of whole pixels; the maximum lies outside.</summary>
internal readonly record struct PixelArea(int X, int Y, int XMax, int YMax)
{
    public bool IsEmpty => XMax <= X || YMax <= Y;

    public int Count => IsEmpty ? 0 : (XMax - X) * (YMax - Y);

    public static PixelArea All(Vector2 size) => new(0, 0, (int)size.X, (int)size.Y);

    /// <summary>What a rectangle of clip space takes of a picture, with a pixel to spare.</summary>
    public static PixelArea Of(Vector2 min, Vector2 max, Vector2 size)
    {
        min = Vector2.Clamp((min + Vector2.One) * size / 2f - Vector2.One, Vector2.Zero, size);
        max = Vector2.Clamp((max + Vector2.One) * size / 2f + new Vector2(2f), Vector2.Zero, size);
        return new PixelArea((int)min.X, (int)min.Y, (int)max.X, (int)max.Y);
    }

    /// <summary>The smallest one around both.</summary>
    public PixelArea Join(in PixelArea other) => IsEmpty ? other : other.IsEmpty ? this
        : new(Math.Min(X, other.X), Math.Min(Y, other.Y), Math.Max(XMax, other.XMax), Math.Max(YMax, other.YMax));

    /// <summary>What both have in common; it may be empty.</summary>
    public PixelArea Cut(in PixelArea other) => new(Math.Max(X, other.X), Math.Max(Y, other.Y), Math.Min(XMax, other.XMax), Math.Min(YMax, other.YMax));

    public bool Overlaps(in PixelArea other) => X < other.XMax && other.X < XMax && Y < other.YMax && other.Y < YMax;
}
