using System.Numerics;
using Graphs;

namespace GameLogic.Client;

public partial class Delaunay3D
{
    private static bool AlmostEqual(Vertex left, Vertex right) => Vector3.DistanceSquared(left.Position, right.Position) < 0.01f;

    public class Edge(Vertex u, Vertex v) : Graphs.Edge(u, v)
    {
        public Edge() : this(new Vertex(), new Vertex())
        {
        }

        public bool IsBad { get; set; }

        /// <summary>Whether the ends of both lie at about the same places.</summary>
        public static bool AlmostEqual(Edge left, Edge right) =>
            (Delaunay3D.AlmostEqual(left.U, right.U) && Delaunay3D.AlmostEqual(left.V, right.V)) ||
            (Delaunay3D.AlmostEqual(left.U, right.V) && Delaunay3D.AlmostEqual(left.V, right.U));
    }

    public class Triangle(Vertex u, Vertex v, Vertex w) : Simplex(u, v, w)
    {
        public Triangle() : this(new Vertex(), new Vertex(), new Vertex())
        {
        }

        public Vertex U
        {
            get => Corners[0];
            set => Corners[0] = value;
        }

        public Vertex V
        {
            get => Corners[1];
            set => Corners[1] = value;
        }

        public Vertex W
        {
            get => Corners[2];
            set => Corners[2] = value;
        }

        public bool IsBad { get; set; }

        /// <summary>Whether each corner of the left one lies at about the place of one of the right one.</summary>
        public static bool AlmostEqual(Triangle left, Triangle right) =>
            Array.TrueForAll(left.Corners, corner => Array.Exists(right.Corners, other => Delaunay3D.AlmostEqual(corner, other)));
    }

    public class Tetrahedron : Simplex
    {
        public Tetrahedron(Vertex a, Vertex b, Vertex c, Vertex d) : base(a, b, c, d) => CalculateCircumsphere();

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

        public Vertex D
        {
            get => Corners[3];
            set => Corners[3] = value;
        }

        public bool IsBad { get; set; }

        // The circumsphere of the first corners; it does not follow later changes.
        private Vector3 Circumcenter { get; set; }

        private float CircumradiusSquared { get; set; }

        /// <summary>Whether a corner lies at about the place of this vertex.</summary>
        public bool ContainsVertex(Vertex vertex) => Array.Exists(Corners, corner => AlmostEqual(corner, vertex));

        /// <summary>Whether the point lies in the sphere through the corners, or on it.</summary>
        public bool CircumCircleContains(Vector3 point) => Vector3.DistanceSquared(point, Circumcenter) <= CircumradiusSquared;

        internal Triangle[] Faces() => [new(A, B, C), new(A, B, D), new(A, C, D), new(B, C, D)];

        internal Edge[] Edges() => [new(A, B), new(B, C), new(C, A), new(D, A), new(D, B), new(D, C)];

        private void CalculateCircumsphere()
        {
            float a = Determinant(static p => new Vector4(p, 1f));
            float x = Determinant(static p => new Vector4(p.LengthSquared(), p.Y, p.Z, 1f));
            float y = -Determinant(static p => new Vector4(p.LengthSquared(), p.X, p.Z, 1f));
            float z = Determinant(static p => new Vector4(p.LengthSquared(), p.X, p.Y, 1f));
            float c = Determinant(static p => new Vector4(p.LengthSquared(), p.X, p.Y, p.Z));
            Circumcenter = new Vector3(x, y, z) / (2f * a);
            CircumradiusSquared = (x * x + y * y + z * z - 4f * a * c) / (4f * a * a);
        }

        /// <summary>The determinant of the matrix with one row for each corner.</summary>
        private float Determinant(Func<Vector3, Vector4> row)
        {
            Vector4 a = row(A.Position), b = row(B.Position), c = row(C.Position), d = row(D.Position);
            return new Matrix4x4(a.X, a.Y, a.Z, a.W, b.X, b.Y, b.Z, b.W, c.X, c.Y, c.Z, c.W, d.X, d.Y, d.Z, d.W).GetDeterminant();
        }
    }
}
