using System.Numerics;

namespace Velmora.Content.Models;

/// <summary>Extrudes an outline to a plate with bevelled edges.</summary>
internal static class Extrusion
{
    /// <param name="outline">The corners of the board, either way round.</param>
    /// <param name="depth">How thick it is.</param>
    /// <param name="bevel">How far the edges are cut: along the face, and into the depth. Half of the depth makes a blade.</param>
    public static Solid Make(Vector2[] outline, float depth, Vector2 bevel)
    {
        Solid solid = new();
        if (Area(outline) < 0f)
        {
            outline = [.. outline.Reverse()];
        }
        int count = outline.Length;
        Vector2[] inner = [.. Enumerable.Range(0, count).Select(i => Inset(outline[(i + count - 1) % count], outline[i], outline[(i + 1) % count], bevel.X))];
        float half = depth / 2f, rim = half - MathF.Min(bevel.Y, half);
        int[] front = Ring(inner, half), frontRim = bevel.X > 0f ? Ring(outline, rim) : front;
        int[] back = Ring(inner, -half), backRim = bevel.X > 0f ? rim > 0f ? Ring(outline, -rim) : frontRim : back;
        foreach (int[] triangle in Triangles(inner))
        {
            solid.Add(Vector3.UnitZ, false, [.. triangle.Select(i => front[i])]);
            solid.Add(-Vector3.UnitZ, false, [.. triangle.Select(i => back[i])]);
        }
        for (int i = 0; i < count; i++)
        {
            int next = (i + 1) % count;
            Vector2 along = outline[next] - outline[i];
            Vector3 outward = new(along.Y, -along.X, 0f);
            Strip(frontRim, backRim, false);
            Strip(front, frontRim, true);
            Strip(back, backRim, true);

            void Strip(int[] a, int[] b, bool isEdge)
            {
                if (a != b)
                {
                    solid.Add(outward, isEdge, a[i], a[next], b[next], b[i]);
                }
            }
        }
        return solid;

        int[] Ring(Vector2[] points, float z) => [.. points.Select(point => solid.Add(new Vector3(point, z)))];
    }

    private static float Area(ReadOnlySpan<Vector2> points)
    {
        float area = 0f;
        for (int i = 0; i < points.Length; i++)
        {
            area += Cross(points[i], points[(i + 1) % points.Length]);
        }
        return area / 2f;
    }

    /// <summary>The corner moved inward so that both of its sides come to lie that far inside.</summary>
    private static Vector2 Inset(Vector2 before, Vector2 corner, Vector2 after, float distance)
    {
        Vector2 a = Vector2.Normalize(corner - before), b = Vector2.Normalize(after - corner);
        Vector2 middle = new Vector2(-a.Y, a.X) + new Vector2(-b.Y, b.X);
        // A sharp corner would move far; twice the distance is enough.
        return corner + middle * (distance / MathF.Max(middle.LengthSquared() / 2f, 0.5f));
    }

    /// <summary>Triangulates an outline that goes anticlockwise, by ear clipping.</summary>
    private static IEnumerable<int[]> Triangles(Vector2[] points)
    {
        List<int> left = [.. Enumerable.Range(0, points.Length)];
        while (left.Count > 3)
        {
            int ear = Enumerable.Range(0, left.Count).FirstOrDefault(IsEar, 0);
            yield return [At(ear - 1), At(ear), At(ear + 1)];
            left.RemoveAt(ear);
        }
        yield return [.. left];

        int At(int index) => left[(index + left.Count) % left.Count];

        bool IsEar(int index)
        {
            Vector2 a = points[At(index - 1)], b = points[At(index)], c = points[At(index + 1)];
            return Cross(b - a, c - b) > 1e-9f && !left.Exists(other => points[other] != a && points[other] != b && points[other] != c && IsInside(points[other], a, b, c));
        }
    }

    private static bool IsInside(Vector2 point, Vector2 a, Vector2 b, Vector2 c) =>
        Cross(b - a, point - a) >= 0f && Cross(c - b, point - b) >= 0f && Cross(a - c, point - c) >= 0f;

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
