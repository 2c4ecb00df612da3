using System.Numerics;
using Graphs;

namespace GameLogic.Client;

/// <summary><see cref="Delaunay2D"/> for points in space: no tetrahedron's circumsphere holds another point.</summary>
public partial class Delaunay3D
{
    private Delaunay3D(List<Vertex> vertices) => Vertices = [.. vertices];

    public List<Vertex> Vertices { get; }

    public List<Edge> Edges { get; } = [];

    /// <summary>The faces of all tetrahedra, each once.</summary>
    public List<Triangle> Triangles { get; } = [];

    public List<Tetrahedron> Tetrahedra { get; } = [];

    /// <exception cref="ArgumentOutOfRangeException">There are no vertices.</exception>
    public static Delaunay3D Triangulate(List<Vertex> vertices)
    {
        if (vertices.Count == 0)
        {
            throw new ArgumentOutOfRangeException(nameof(vertices), "There are no vertices to join.");
        }
        Delaunay3D result = new(vertices);
        result.Triangulate();
        return result;
    }

    private void Triangulate()
    {
        Vector3 min = Vertices[0].Position, max = min;
        foreach (Vertex vertex in Vertices)
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
        }
        Vector3 size = max - min, low = min - Vector3.One, high = max + new Vector3(2f * MathF.Max(size.X, MathF.Max(size.Y, size.Z)));
        Tetrahedron around = new(new Vertex(low), new Vertex(low with { X = high.X }), new Vertex(low with { Y = high.Y }), new Vertex(low with { Z = high.Z }));
        Tetrahedra.Add(around);
        foreach (Vertex vertex in Vertices)
        {
            Insert(vertex);
        }
        Tetrahedra.RemoveAll(tetrahedron => tetrahedron.ContainsVertex(around.A) || tetrahedron.ContainsVertex(around.B) || tetrahedron.ContainsVertex(around.C) || tetrahedron.ContainsVertex(around.D));
        Triangles.AddRange(Tetrahedra.SelectMany(static tetrahedron => tetrahedron.Faces()).Distinct());
        Edges.AddRange(Tetrahedra.SelectMany(static tetrahedron => tetrahedron.Edges()).Distinct());
    }

    /// <summary>Takes away all tetrahedra that the point disturbs, and joins the surface of the hole with it.</summary>
    private void Insert(Vertex vertex)
    {
        List<Triangle> surface = [];
        foreach (Tetrahedron tetrahedron in Tetrahedra)
        {
            if (tetrahedron.CircumCircleContains(vertex.Position))
            {
                tetrahedron.IsBad = true;
                surface.AddRange(tetrahedron.Faces());
            }
        }
        Tetrahedra.RemoveAll(static tetrahedron => tetrahedron.IsBad);
        for (int i = 0; i < surface.Count; i++)
        {
            for (int j = i + 1; j < surface.Count; j++)
            {
                if (Triangle.AlmostEqual(surface[i], surface[j]))
                {
                    surface[i].IsBad = surface[j].IsBad = true;
                }
            }
        }
        Tetrahedra.AddRange(surface.Where(static face => !face.IsBad).Select(face => new Tetrahedron(face.U, face.V, face.W, vertex)));
    }
}
