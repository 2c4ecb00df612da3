using System.Numerics;
using Graphs;
using Xunit;

namespace Velmora.GameLogic.Tests;

public class GraphTests
{
    [Fact]
    public void Vertices_are_equal_by_place_and_edges_by_their_vertices()
    {
        Vertex p = new(new Vector3(1, 2, 3)), q = new(new Vector3(4, 0, 0)), r = new(Vector3.Zero), samePlace = new Vertex<string>(new Vector3(1, 2, 3), "room");
        Assert.Equal(p, samePlace);
        Assert.Equal(p.GetHashCode(), samePlace.GetHashCode());
        Assert.Equal(new Vertex(new Vector3(0f, -0f, 0f)).GetHashCode(), r.GetHashCode());
        Assert.NotEqual(p, q);
        Assert.False(p.Equals(null));

        Edge[] edges = [new Edge(p, q), new Prim.Edge(p, q), new Delaunay2D.Edge(p, q)];
        Edge[] back = [new Edge(q, p), new Prim.Edge(q, p), new Delaunay2D.Edge(q, p)];
        Assert.Equal(edges, back);
        Assert.Equal(edges.Select(edge => edge.GetHashCode()), back.Select(edge => edge.GetHashCode()));
        Assert.Equal(3, edges.Concat(back).Distinct().Count());
        Assert.False(edges[0] == new Edge(p, r));
        Assert.False(edges[0] == new Edge(samePlace, q));
        Assert.False(edges[0].Equals(null));
        Assert.False(edges[0].Equals(p));
    }

    [Theory]
    // A triangle of 3, 4 and 5.
    [InlineData("0,0 3,0 0,4", "01 12 02", "01 02")]
    // Of two equal ones the first in the list.
    [InlineData("0,0 2,0 0,2 2,2", "02 01 13 23", "02 01 13")]
    // What is not joined to the start stays out.
    [InlineData("0,0 1,0 5,5 6,5", "23 01", "01")]
    [InlineData("0,0", "", "")]
    public void Prim_joins_all_with_the_shortest_edges(string places, string edges, string tree)
    {
        List<Vertex> vertices = [.. Points(places)];
        List<Prim.Edge> all = [.. edges.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(edge => new Prim.Edge(vertices[edge[0] - '0'], vertices[edge[1] - '0']))];
        Assert.Equal(tree, string.Join(' ', Prim.MinimumSpanningTree(all, vertices[0]).Select(edge => $"{vertices.IndexOf(edge.U)}{vertices.IndexOf(edge.V)}")));
    }

    [Theory]
    [InlineData("", 0, 0)]
    [InlineData("3,3", 0, 0)]
    [InlineData("0,0 5,5 10,10", 0, 0)]
    [InlineData("0,0 10,0 0,10", 1, 3)]
    [InlineData("0,0 10,0 0,10 10,10", 2, 5)]
    public void Points_of_a_plane_are_joined_by_triangles(string places, int triangles, int edges)
    {
        Delaunay2D result = Delaunay2D.Triangulate([.. Points(places)]);
        Assert.Equal(triangles, result.Triangles.Count);
        Assert.Equal(edges, result.Edges.Count);
        Assert.All(result.Triangles, triangle => Assert.True(triangle.CircumCircleContains(triangle.C.Position)));
    }

    [Fact]
    public void No_circumcircle_holds_another_point()
    {
        Random random = new(4);
        Delaunay2D result = Delaunay2D.Triangulate([.. Enumerable.Range(0, 40).Select(_ => new Vertex(new Vector3(random.NextSingle() * 90, random.NextSingle() * 90, 0)))]);
        Assert.NotEmpty(result.Triangles);
        Assert.All(result.Triangles, triangle => Assert.DoesNotContain(result.Vertices, vertex =>
            vertex != triangle.A && vertex != triangle.B && vertex != triangle.C && triangle.CircumCircleContains(vertex.Position)));
    }

    [Fact]
    public void Edges_in_a_plane_are_close_only_when_their_ends_are_the_same()
    {
        Vertex zero = new(), one = new(Vector3.UnitX), above = new(new Vector3(1f, 0f, 5f)), beside = new(new Vector3(1.0000001f, 0f, 0f));
        Assert.True(Delaunay2D.Edge.AlmostEqual(new(zero, one), new(above, zero)));
        Assert.False(Delaunay2D.Edge.AlmostEqual(new(zero, one), new(zero, beside)));
    }

    [Fact]
    public void Points_in_space_are_joined_by_tetrahedra()
    {
        Assert.Throws<ArgumentOutOfRangeException>(() => Delaunay3D.Triangulate([]));
        Assert.Empty(Delaunay3D.Triangulate([new(), new(Vector3.UnitX), new(Vector3.UnitY)]).Edges);

        Delaunay3D one = Delaunay3D.Triangulate([new(new(5, 5, 5)), new(new(6, 5, 5)), new(new(5, 6, 5)), new(new(5, 5, 6))]);
        Assert.Equal((1, 4, 6), (one.Tetrahedra.Count, one.Triangles.Count, one.Edges.Count));

        // A corner of what lies around all of them is in their sphere.
        Assert.Empty(Delaunay3D.Triangulate([new(new(18.03f, 0.15f, 0.51f)), new(new(10.83f, 4.70f, 7.62f)), new(new(4.33f, 2.11f, 0.58f)), new(new(4.43f, 2.19f, 9.92f))]).Tetrahedra);
    }

    [Fact]
    public void Faces_are_close_by_place_and_equal_by_their_vertices()
    {
        Vertex a = new(), b = new(Vector3.UnitX), c = new(Vector3.UnitY), near = new(new Vector3(0.05f, 0f, 0f));
        Delaunay3D.Triangle face = new(a, b, c);
        Assert.Equal(face, new Delaunay3D.Triangle(c, a, b));
        Assert.Equal(face.GetHashCode(), new Delaunay3D.Triangle(c, a, b).GetHashCode());
        Assert.NotEqual(face, new Delaunay3D.Triangle(new Vertex(), b, c));
        Assert.True(Delaunay3D.Triangle.AlmostEqual(face, new(c, near, b)));
        Assert.False(Delaunay3D.Triangle.AlmostEqual(face, new(a, b, new Vertex(Vector3.UnitZ))));
        Assert.True(Delaunay3D.Edge.AlmostEqual(new(a, b), new(b, near)));
    }

    private static IEnumerable<Vertex> Points(string places) =>
        places.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(place => new Vertex(new Vector3((Vector2)ValueText.Parse(place, typeof(Vector2)), 0f)));
}
