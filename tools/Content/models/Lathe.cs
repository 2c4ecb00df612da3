using System.Numerics;

namespace Velmora.Content.Models;

/// <summary>Makes surfaces of revolution: turns an outline about the upright axis.</summary>
internal static class Lathe
{
    /// <param name="outline">Distances from the axis and heights, from one end to the other. When it ends where it began, it makes a ring.</param>
    /// <param name="sides">How many flat sides the round has; one of them faces forward when the number is even.</param>
    /// <param name="flat">The depth compared with the width.</param>
    /// <param name="square">0 for a round cross-section, 1 for nearly a square one.</param>
    /// <param name="edge">The width of cut edges, whose faces catch the light; 0 for none.</param>
    public static Solid Turn(Vector2[] outline, int sides, float flat = 1f, float square = 0f, float edge = 0f)
    {
        Solid solid = new();
        Vector3[] round = Round(sides, square);
        int[][] rings = [.. outline.Select(Ring)];
        // Outside depends on the end with which the outline begins. Together with the axis it goes round an area.
        Vector2[] whole = [.. outline, new(0f, outline[^1].Y), new(0f, outline[0].Y)];
        float area = 0f;
        for (int i = 0; i < whole.Length; i++)
        {
            Vector2 a = whole[i], b = whole[(i + 1) % whole.Length];
            area += a.X * b.Y - b.X * a.Y;
        }
        // A flat ring that is drawn inward is seen from above.
        int outside = area == 0f ? 1 : MathF.Sign(area);
        for (int row = 1; row < outline.Length; row++)
        {
            Vector2 along = (outline[row] - outline[row - 1]) * outside;
            bool isEdge = edge > 0f && along.X != 0f;
            for (int i = 0; i < sides; i++)
            {
                (float sin, float cos) = MathF.SinCos((i + 1) * MathF.Tau / sides);
                Vector3 outward = new(along.Y * sin, -along.X, along.Y * cos);
                int next = (i + 1) % sides;
                int[] corners = [rings[row - 1][i], rings[row - 1][next], rings[row][next], rings[row][i]];
                solid.Add(outward, isEdge, [.. corners.Distinct()]);
            }
        }
        if (outline[0].Y != outline[^1].Y)
        {
            float up = MathF.Sign(outline[^1].Y - outline[0].Y);
            solid.Add(new Vector3(0f, -up, 0f), false, rings[0]);
            solid.Add(new Vector3(0f, up, 0f), false, rings[^1]);
        }
        solid.Faces.RemoveAll(static face => face.Corners.Distinct().Count() < 3);
        return solid;

        int[] Ring(Vector2 point)
        {
            if (point.X <= 0f)
            {
                int pole = solid.Add(new Vector3(0f, point.Y, 0f));
                return [.. Enumerable.Repeat(pole, sides)];
            }
            return [.. round.Select(way => solid.Add(way * new Vector3(1f, 0f, flat) * point.X + new Vector3(0f, point.Y, 0f)))];
        }
    }

    /// <summary>The corners of a superellipse that reaches 1 to each side.</summary>
    private static Vector3[] Round(int sides, float square)
    {
        float power = 2f + 6f * square;
        Vector3[] corners = [.. Enumerable.Range(0, sides).Select(i =>
        {
            (float sin, float cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / sides);
            return new Vector3(sin, 0f, cos) / MathF.Pow(MathF.Pow(MathF.Abs(sin), power) + MathF.Pow(MathF.Abs(cos), power), 1f / power);
        })];
        float reach = corners.Max(static corner => corner.X);
        return [.. corners.Select(corner => corner / reach)];
    }
}
