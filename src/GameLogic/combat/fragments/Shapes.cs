using System.Numerics;

namespace GameLogic.Combat;

/// <summary>A circle on the floor, whose points are x and z.</summary>
public class Cricle2D : Range
{
    public Vector2 pos;
    public float radius;

    public Cricle2D()
    {
    }

    public Cricle2D(Vector2 pos, float radius)
    {
        this.pos = pos;
        this.radius = radius;
    }

    public Cricle2D(Cricle2D other) : this(other.pos, other.radius)
    {
    }
}

/// <summary>A turned rectangle on the floor.</summary>
public struct Rectangle2D
{
    /// <summary>The centre.</summary>
    public Vector2 pos;

    /// <summary>The direction along which the height is measured; of length 1, or zero.</summary>
    public Vector2 orient;

    public float width;
    public float height;

    /// <summary>A rectangle turned by so many radians from the y axis.</summary>
    public Rectangle2D(Vector2 pos, float rotation, float width, float height)
        : this(pos, new Vector2(MathF.Sin(rotation), MathF.Cos(rotation)), width, height)
    {
    }

    public Rectangle2D(Vector2 pos, Vector2 orient, float width, float height)
    {
        this.pos = pos;
        this.orient = Maths.Normalize(orient);
        this.width = width;
        this.height = height;
    }
}
