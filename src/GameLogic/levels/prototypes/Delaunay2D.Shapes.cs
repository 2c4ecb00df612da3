using System.Numerics;
using Graphs;

namespace GameLogic.Client;

public partial class Delaunay2D
{
    public class Edge(Vertex u, Vertex v) : Graphs.Edge(u, v)
    {
        public Edge() : this(new Vertex(), new Vertex())
        {
        }

        public bool IsBad { get; set; }

        /// <summary>Whether the ends of both lie at the same places, seen from above.</summary>
        public static bool AlmostEqual(Edge left, Edge right) =>
            (AlmostEqual(left.U, right.U) && AlmostEqual(left.V, right.V)) || (AlmostEqual(left.U, right.V) && AlmostEqual(left.V, right.U));

        private static bool AlmostEqual(Vertex left, Vertex right) => left.Position.X == right.Position.X && left.Position.Y == right.Position.Y;
    }

    public class Triangle(Vertex a, Vertex b, Vertex c) : Simplex(a, b, c)
    {
        public Triangle() : this(new Vertex(), new Vertex(), new Vertex())
        {
        }

        public Vertex A
        {
            get => Corners[0];
            set => Corners[0] = value;
        }

        public Vertex B
        {
            get => Corners[1];
            set => Corners[1] = value;
        }

        public Vertex C
        {
            get => Corners[2];
            set => Corners[2] = value;
        }

        public bool IsBad { get; set; }

        /// <summary>Whether a corner lies there.</summary>
        public bool ContainsVertex(Vector3 v) => Array.Exists(Corners, corner => Vector3.Distance(v, corner.Position) < 0.01f);

        /// <summary>Whether the point lies in the circle through the corners, or on it.</summary>
        public bool CircumCircleContains(Vector3 v)
        {
            Vector3 a = A.Position, b = B.Position, c = C.Position;
            float sa = a.LengthSquared(), sb = b.LengthSquared(), sc = c.LengthSquared();
            float x = (sb * (a.Y - c.Y) + sa * (c.Y - b.Y) + sc * (b.Y - a.Y)) / (b.X * (a.Y - c.Y) + a.X * (c.Y - b.Y) + c.X * (b.Y - a.Y)) * 0.5f;
            float y = (sb * (a.X - c.X) + sa * (c.X - b.X) + sc * (b.X - a.X)) / (b.Y * (a.X - c.X) + a.Y * (c.X - b.X) + c.Y * (b.X - a.X)) * 0.5f;
            Vector3 center = new(x, y, 0f);
            return Vector3.DistanceSquared(v, center) <= Vector3.DistanceSquared(a, center);
        }

        internal Edge[] Sides() => [new(A, B), new(B, C), new(C, A)];
    }
}
