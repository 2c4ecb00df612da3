using System.Numerics;

namespace Velmora.Content.Models;

/// <summary>Sweeps a round cross-section along a path: horns, tails, ropes.</summary>
internal static class Sweep
{
    /// <param name="widths">One for each point of the path, or fewer, spread evenly. Where it is 0 the tube ends in a tip.</param>
    /// <param name="flat">How deep it is compared with its width.</param>
    public static Solid Make(Vector3[] path, float[] widths, int smooth, int sides, float flat)
    {
        Vector3[] points = Curves.Smooth(path, smooth, isClosed: false);
        Solid solid = new();
        int[][] rings = new int[points.Length][];
        // It is wide to its sides and flat above, unless it stands upright.
        Vector3 start = Vector3.Normalize(points[1] - points[0]);
        Vector3 side = MathF.Abs(start.Y) > 0.95f ? Vector3.UnitX : Vector3.Normalize(Vector3.Cross(Vector3.UnitY, start));
        for (int i = 0; i < points.Length; i++)
        {
            Vector3 along = Vector3.Normalize(points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]);
            // The side is carried along, so that the tube does not twist.
            side = Vector3.Normalize(side - along * Vector3.Dot(side, along));
            Vector3 up = Vector3.Cross(along, side) * flat;
            float radius = WidthAt(i / (points.Length - 1f)) / 2f;
            rings[i] = radius <= 1e-4f
                ? [.. Enumerable.Repeat(solid.Add(points[i]), sides)]
                : [.. Enumerable.Range(0, sides).Select(corner =>
                {
                    (float sin, float cos) = MathF.SinCos((corner + 0.5f) * MathF.Tau / sides);
                    return solid.Add(points[i] + (side * cos + up * sin) * radius);
                })];
        }
        for (int i = 1; i < points.Length; i++)
        {
            for (int corner = 0; corner < sides; corner++)
            {
                int next = (corner + 1) % sides;
                int[] face = [.. ((int[])[rings[i - 1][corner], rings[i - 1][next], rings[i][next], rings[i][corner]]).Distinct()];
                if (face.Length > 2)
                {
                    Vector3 middle = face.Aggregate(Vector3.Zero, (sum, point) => sum + solid.Points[point]) / face.Length;
                    solid.Add(middle - (points[i - 1] + points[i]) / 2f, false, face);
                }
            }
        }
        solid.Add(points[0] - points[1], true, rings[0]);
        solid.Add(points[^1] - points[^2], true, rings[^1]);
        solid.Faces.RemoveAll(static face => face.Corners.Distinct().Count() < 3);
        return solid;

        float WidthAt(float part)
        {
            float at = part * (widths.Length - 1);
            int first = Math.Min((int)at, Math.Max(widths.Length - 2, 0));
            return float.Lerp(widths[first], widths[Math.Min(first + 1, widths.Length - 1)], at - first);
        }
    }
}
