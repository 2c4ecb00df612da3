using System.Numerics;

namespace Velmora.Engine;

/// <summary>Fills an image clockwise like a pie chart, for cooldowns.</summary>
internal static class RadialFill
{
    /// <summary>Clips one part of an image to the sector that a clock's hand has swept since 12 o'clock.</summary>
    public static void Paint(CanvasPen pen, Rect all, Rect part, Rect uv, Color color, float amount, bool counterClockwise)
    {
        // Wedges of at most a quarter are convex, so the part can be cut at their two edges one after the other.
        Span<Vector2> corners = stackalloc Vector2[8];
        Span<Vector2> cut = stackalloc Vector2[8];
        float turn = amount * 4f;
        for (int quarter = 0; quarter < 4 && quarter < turn; quarter++)
        {
            Vector2 from = Hand(quarter), to = Hand(MathF.Min(quarter + 1, turn));
            if (counterClockwise)
            {
                (from, to) = (new Vector2(-to.X, to.Y), new Vector2(-from.X, from.Y));
            }
            (corners[0], corners[1], corners[2], corners[3]) = (part.Min, new Vector2(part.X, part.YMax), part.Max, new Vector2(part.XMax, part.Y));
            int count = Cut(corners[..4], cut, all.Center, new Vector2(from.Y, -from.X));
            count = Cut(cut[..count], corners, all.Center, new Vector2(-to.Y, to.X));
            for (int i = 2; i < count; i++)
            {
                pen.Triangle(corners[0], corners[i - 1], corners[i], Uv(corners[0]), Uv(corners[i - 1]), Uv(corners[i]), color);
            }
        }

        Vector2 Uv(Vector2 point) => new(uv.X + (point.X - part.X) / part.Width * uv.Width, uv.Y + (part.YMax - point.Y) / part.Height * uv.Height);
    }

    private static Vector2 Hand(float quarters)
    {
        (float sin, float cos) = MathF.SinCos(quarters * MathF.PI / 2f);
        return new Vector2(sin, cos);
    }

    /// <summary>Clips a convex polygon by a line through the point; keeps the side that the normal points to.</summary>
    private static int Cut(ReadOnlySpan<Vector2> outline, Span<Vector2> left, Vector2 through, Vector2 normal)
    {
        int count = 0;
        for (int i = 0; i < outline.Length; i++)
        {
            Vector2 a = outline[i], b = outline[(i + 1) % outline.Length];
            float sideA = Vector2.Dot(a - through, normal), sideB = Vector2.Dot(b - through, normal);
            if (sideA >= 0f)
            {
                left[count++] = a;
            }
            if (sideA >= 0f != sideB >= 0f)
            {
                left[count++] = a + (b - a) * (sideA / (sideA - sideB));
            }
        }
        return count;
    }
}
