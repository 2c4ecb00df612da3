using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>
/// Simplifies a mesh: collapses its edges, first those with the smallest quadric error, until the surface would move by more than
/// a tolerance. What is left keeps its place and its look. Parts smaller than the tolerance disappear.
/// </summary>
internal sealed class Decimation
{
    // The cosine of the widest angle by which a triangle may tilt when a corner goes.
    private const float WidestTilt = 0.35f;

    private readonly Mesh _mesh;
    private readonly int[] _corners;
    private readonly int[] _pointOf;
    private readonly List<Point> _points = [];
    private readonly PriorityQueue<(int From, int To), float> _edges = new();

    private Decimation(Mesh mesh)
    {
        (_mesh, _corners) = (mesh, [.. mesh.Indices.Select(static index => (int)index)]);
        Dictionary<(Vector3, byte), int> known = [];
        _pointOf = [.. mesh.Vertices.Select(vertex =>
        {
            if (known.TryAdd((vertex.Position, vertex.Joint), _points.Count))
            {
                _points.Add(new Point(vertex.Position));
            }
            return known[(vertex.Position, vertex.Joint)];
        })];
        for (int triangle = 0; triangle < _corners.Length / 3; triangle++)
        {
            Planes plane = Planes.Of(Across(triangle), PointsOf(triangle)[0].Place);
            foreach (Point point in PointsOf(triangle))
            {
                point.Around.Add(triangle);
                point.Planes += plane;
            }
        }
        KeepBorders();
    }

    /// <summary>A place on the surface. Corners that differ in colour or normal share it.</summary>
    private sealed class Point(Vector3 place)
    {
        public Vector3 Place { get; } = place;

        /// <summary>The triangles around it.</summary>
        public HashSet<int> Around { get; } = [];

        /// <summary>The planes of all triangles that were ever around it, or around a point that was moved here.</summary>
        public Planes Planes { get; set; }
    }

    /// <summary>Planes, weighed by the size of their triangles, as the sum of the squared distances from them: p * (X, Y, Z) * p + 2 Side * p + Rest.</summary>
    private readonly record struct Planes(Vector3 X, Vector3 Y, Vector3 Z, Vector3 Side, float Rest, float Size)
    {
        public static Planes Of(Vector3 across, Vector3 place)
        {
            float size = across.Length();
            Vector3 normal = Maths.Normalize(across), part = normal * size;
            float distance = -Vector3.Dot(normal, place);
            return new Planes(part * normal.X, part * normal.Y, part * normal.Z, part * distance, size * distance * distance, size);
        }

        public static Planes operator +(in Planes a, in Planes b) =>
            new(a.X + b.X, a.Y + b.Y, a.Z + b.Z, a.Side + b.Side, a.Rest + b.Rest, a.Size + b.Size);

        public float DistanceFrom(Vector3 place)
        {
            Vector3 turned = new(Vector3.Dot(X, place), Vector3.Dot(Y, place), Vector3.Dot(Z, place));
            return Size > 0f ? MathF.Sqrt(MathF.Max(Vector3.Dot(turned + 2f * Side, place) + Rest, 0f) / Size) : 0f;
        }
    }

    /// <param name="mesh">Stays as it is.</param>
    /// <param name="tolerance">In the mesh's own units.</param>
    public static Mesh Reduce(Mesh mesh, float tolerance)
    {
        Decimation work = new(mesh);
        for (int point = 0; point < work._points.Count; point++)
        {
            work.Consider(point);
        }
        while (work._edges.TryDequeue(out (int From, int To) edge, out float loss) && loss <= tolerance)
        {
            // An edge that has changed since is in the queue once more.
            if (work.IsEdge(edge.From, edge.To) && work.Loss(edge.From, edge.To) == loss && work.MayMove(edge.From, edge.To))
            {
                work.Move(edge.From, edge.To);
                work.Consider(edge.To);
            }
        }
        return work.Finish();
    }

    /// <summary>Where a surface ends, an upright plane holds its border. Flat rings would shrink to nothing otherwise.</summary>
    private void KeepBorders()
    {
        for (int triangle = 0; triangle < _corners.Length / 3; triangle++)
        {
            Point[] points = PointsOf(triangle);
            for (int i = 0; i < 3; i++)
            {
                Point from = points[i], to = points[(i + 1) % 3];
                if (from.Around.Count(to.Around.Contains) == 1)
                {
                    Vector3 across = Across(triangle), outward = Maths.Normalize(Vector3.Cross(to.Place - from.Place, across));
                    Planes border = Planes.Of(outward * across.Length(), from.Place);
                    from.Planes += border;
                    to.Planes += border;
                }
            }
        }
    }

    private Point[] PointsOf(int triangle) => [.. _corners.Skip(triangle * 3).Take(3).Select(corner => _points[_pointOf[corner]])];

    /// <summary>The triangle's normal, as long as twice its area.</summary>
    private Vector3 Across(int triangle)
    {
        Point[] points = PointsOf(triangle);
        return Vector3.Cross(points[1].Place - points[0].Place, points[2].Place - points[0].Place);
    }

    private bool IsEdge(int from, int to) => _points[from].Around.Overlaps(_points[to].Around);

    /// <summary>How far the surface moves when one point goes to the place of the other.</summary>
    private float Loss(int from, int to) => (_points[from].Planes + _points[to].Planes).DistanceFrom(_points[to].Place);

    /// <summary>Queues all edges at a point, in both directions.</summary>
    private void Consider(int point)
    {
        foreach (int other in _points[point].Around.SelectMany(triangle => _corners.Skip(triangle * 3).Take(3)).Select(corner => _pointOf[corner]).Distinct().Where(other => other != point))
        {
            _edges.Enqueue((point, other), Loss(point, other));
            _edges.Enqueue((other, point), Loss(other, point));
        }
    }

    /// <summary>Whether no triangle would turn over.</summary>
    private bool MayMove(int from, int to) => _points[from].Around.Except(_points[to].Around).All(triangle =>
    {
        Vector3[] places = [.. PointsOf(triangle).Select(point => (point == _points[from] ? _points[to] : point).Place)];
        Vector3 before = Across(triangle), after = Vector3.Cross(places[1] - places[0], places[2] - places[0]);
        return Vector3.Dot(before, after) >= WidestTilt * before.Length() * after.Length();
    });

    private void Move(int from, int to)
    {
        Point source = _points[from], target = _points[to];
        int[] looks = [.. target.Around.SelectMany(triangle => _corners.Skip(triangle * 3).Take(3)).Where(corner => _pointOf[corner] == to).Distinct()];
        foreach (int triangle in source.Around.Intersect(target.Around).ToArray())
        {
            Array.ForEach(PointsOf(triangle), point => point.Around.Remove(triangle));
        }
        foreach (int triangle in source.Around)
        {
            int corner = Array.FindIndex(_corners, triangle * 3, 3, corner => _pointOf[corner] == from);
            Vector3 normal = _mesh.Vertices[_corners[corner]].Normal;
            // Where sides meet at an edge, each keeps its own light.
            _corners[corner] = looks.MaxBy(look => Vector3.Dot(_mesh.Vertices[look].Normal, normal));
            target.Around.Add(triangle);
        }
        source.Around.Clear();
        target.Planes += source.Planes;
    }

    private Mesh Finish()
    {
        int[] corners = [.. _points.SelectMany(static point => point.Around).Distinct().Order().SelectMany(triangle => _corners.Skip(triangle * 3).Take(3))];
        int[] used = [.. corners.Distinct()];
        Dictionary<int, ushort> numbers = used.Select(static (corner, i) => (corner, (ushort)i)).ToDictionary();
        return new Mesh([.. used.Select(corner => _mesh.Vertices[corner])], [.. corners.Select(corner => numbers[corner])]);
    }
}
