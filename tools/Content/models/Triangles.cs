using System.Numerics;

namespace Velmora.Content.Models;

/// <summary>A bounding volume hierarchy, in which a ray finds the nearest of many triangles quickly.</summary>
internal sealed class Triangles
{
    private const int FewEnough = 4;

    private readonly Vector3[] _points;
    private readonly int[] _triangles;
    private readonly ushort[] _indices;
    private readonly List<Box> _boxes = [];

    // The second half of a box begins at Other, the first one right behind the box. The smallest ones hold triangles instead.
    private record struct Box(Vector3 Min, Vector3 Max, int First, int Count, int Other);

    public Triangles(Vector3[] points, ushort[] indices)
    {
        (_points, _indices) = (points, indices);
        _triangles = [.. Enumerable.Range(0, indices.Length / 3)];
        Divide(0, _triangles.Length);
    }

    /// <summary>How far a ray goes before it meets a triangle, at most the reach.</summary>
    /// <param name="isFront">Whether it met the triangle from outside, or none.</param>
    public float Meet(Vector3 from, Vector3 way, float reach, out bool isFront)
    {
        isFront = true;
        Vector3 perWay = Vector3.One / way;
        Span<int> waiting = stackalloc int[64];
        int left = 0;
        waiting[left++] = 0;
        while (left > 0)
        {
            int index = waiting[--left];
            Box box = _boxes[index];
            Vector3 a = (box.Min - from) * perWay, b = (box.Max - from) * perWay;
            Vector3 enter = Vector3.Min(a, b), leave = Vector3.Max(a, b);
            float first = MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0f));
            if (first > MathF.Min(MathF.Min(leave.X, leave.Y), MathF.Min(leave.Z, reach)))
            {
                continue;
            }
            if (box.Other > 0)
            {
                waiting[left++] = box.Other;
                waiting[left++] = index + 1;
                continue;
            }
            foreach (int triangle in _triangles.AsSpan(box.First, box.Count))
            {
                Vector3 p = _points[_indices[triangle * 3]], ab = _points[_indices[triangle * 3 + 1]] - p, ac = _points[_indices[triangle * 3 + 2]] - p;
                Vector3 side = Vector3.Cross(way, ac);
                float area = Vector3.Dot(ab, side);
                if (MathF.Abs(area) < 1e-12f)
                {
                    continue;
                }
                Vector3 toFrom = from - p, up = Vector3.Cross(toFrom, ab);
                float u = Vector3.Dot(toFrom, side) / area, v = Vector3.Dot(way, up) / area, distance = Vector3.Dot(ac, up) / area;
                if (u >= 0f && v >= 0f && u + v <= 1f && distance >= 0f && distance < reach)
                {
                    reach = distance;
                    isFront = Vector3.Dot(Vector3.Cross(ab, ac), way) < 0f;
                }
            }
        }
        return reach;
    }

    private void Divide(int first, int count)
    {
        Vector3 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (int triangle in _triangles.AsSpan(first, count))
        {
            for (int corner = 0; corner < 3; corner++)
            {
                Vector3 point = _points[_indices[triangle * 3 + corner]];
                (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
            }
        }
        int index = _boxes.Count;
        _boxes.Add(new Box(min, max, first, count, 0));
        if (count <= FewEnough)
        {
            return;
        }
        Vector3 size = max - min;
        int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        _triangles.AsSpan(first, count).Sort((a, b) => Middle(a, axis).CompareTo(Middle(b, axis)));
        int half = count / 2;
        Divide(first, half);
        _boxes[index] = _boxes[index] with { Other = _boxes.Count };
        Divide(first + half, count - half);
    }

    private float Middle(int triangle, int axis) =>
        _points[_indices[triangle * 3]][axis] + _points[_indices[triangle * 3 + 1]][axis] + _points[_indices[triangle * 3 + 2]][axis];
}
