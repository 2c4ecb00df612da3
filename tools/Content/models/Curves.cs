using System.Numerics;

namespace Velmora.Content.Models;

/// <summary>Rounds what is drawn with few points.</summary>
internal static class Curves
{
    /// <summary>Puts more points between those of an outline, on a Catmull-Rom spline through all of them. A point that is written twice stays a corner.</summary>
    public static Vector2[] Smooth(Vector2[] points, int steps, bool isClosed) =>
        [.. Smooth([.. points.Select(static point => new Vector3(point, 0f))], steps, isClosed).Select(static point => new Vector2(point.X, point.Y))];

    /// <inheritdoc cref="Smooth(Vector2[],int,bool)"/>
    public static Vector3[] Smooth(Vector3[] points, int steps, bool isClosed)
    {
        List<Vector3> smooth = [];
        int count = points.Length;
        for (int i = 0; i < (isClosed ? count : count - 1); i++)
        {
            for (int step = 0; step < steps; step++)
            {
                Vector3 point = Between(At(i - 1), At(i), At(i + 1), At(i + 2), step / (float)steps);
                if (smooth.Count == 0 || Vector3.Distance(smooth[^1], point) > 1e-5f)
                {
                    smooth.Add(point);
                }
            }
        }
        if (!isClosed)
        {
            smooth.Add(points[^1]);
        }
        return [.. smooth];

        Vector3 At(int index) => isClosed ? points[(index + count) % count] : points[Math.Clamp(index, 0, count - 1)];
    }

    private static Vector3 Between(Vector3 before, Vector3 a, Vector3 b, Vector3 after, float t)
    {
        Vector3 leave = (b - before) / 2f, arrive = (after - a) / 2f;
        float t2 = t * t, t3 = t2 * t;
        return a * (2f * t3 - 3f * t2 + 1f) + leave * (t3 - 2f * t2 + t) + b * (3f * t2 - 2f * t3) + arrive * (t3 - t2);
    }
}
