using System.Numerics;
using Graphs;

namespace GameLogic.Client;

/// <summary>
/// Delaunay triangulation of points in a plane (x and y): no triangle's circumcircle holds another point. The Bowyer-Watson
/// algorithm adds one point after the other, inside a triangle around all of them. Points at the rim may be left without an edge.
/// </summary>
public partial class Delaunay2D
{
    private Delaunay2D(List<Vertex> vertices) => Vertices = [.. vertices];

    public List<Vertex> Vertices { get; }

    public List<Edge> Edges { get; } = [];

    public List<Triangle> Triangles { get; } = [];

    public static Delaunay2D Triangulate(List<Vertex> vertices)
    {
        Delaunay2D result = new(vertices);
        if (vertices.Count > 0)
        {
            result.Triangulate();
        }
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
        float reach = 2f * MathF.Max(max.X - min.X, max.Y - min.Y);
        Vertex p1 = new(new Vector3(min.X - 1f, min.Y - 1f, 0f)), p2 = new(new Vector3(min.X - 1f, max.Y + reach, 0f)), p3 = new(new Vector3(max.X + reach, min.Y - 1f, 0f));
        Triangles.Add(new Triangle(p1, p2, p3));
        foreach (Vertex vertex in Vertices)
        {
            Insert(vertex);
        }
        Triangles.RemoveAll(triangle => triangle.ContainsVertex(p1.Position) || triangle.ContainsVertex(p2.Position) || triangle.ContainsVertex(p3.Position));
        Edges.AddRange(Triangles.SelectMany(static triangle => triangle.Sides()).Distinct());
    }

    /// <summary>Takes away all triangles that the point disturbs, and joins the rim of the hole with it.</summary>
    private void Insert(Vertex vertex)
    {
        List<Edge> rim = [];
        foreach (Triangle triangle in Triangles)
        {
            if (triangle.CircumCircleContains(vertex.Position))
            {
                triangle.IsBad = true;
                rim.AddRange(triangle.Sides());
            }
        }
        Triangles.RemoveAll(static triangle => triangle.IsBad);
        for (int i = 0; i < rim.Count; i++)
        {
            for (int j = i + 1; j < rim.Count; j++)
            {
                if (Edge.AlmostEqual(rim[i], rim[j]))
                {
                    rim[i].IsBad = rim[j].IsBad = true;
                }
            }
        }
        Triangles.AddRange(rim.Where(static edge => !edge.IsBad).Select(edge => new Triangle(edge.U, edge.V, vertex)));
    }
}
