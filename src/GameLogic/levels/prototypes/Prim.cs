using System.Numerics;
using Graphs;

namespace GameLogic.Client;

/// <summary>Prim's algorithm: joins the vertices of a graph with the shortest edges that reach all of them.</summary>
public static class Prim
{
    /// <summary>An edge that knows its length.</summary>
    public class Edge(Vertex u, Vertex v) : Graphs.Edge(u, v)
    {
        public float Distance { get; } = Vector3.Distance(u.Position, v.Position);
    }

    /// <summary>The edges of a minimum spanning tree, in the order in which it grew. It reaches whatever is joined to the start.</summary>
    public static List<Edge> MinimumSpanningTree(List<Edge> edges, Vertex start)
    {
        HashSet<Vertex> reached = [start];
        List<Edge> tree = [];
        while (edges.Where(edge => reached.Contains(edge.U) != reached.Contains(edge.V)).MinBy(static edge => edge.Distance) is { } next)
        {
            tree.Add(next);
            reached.Add(next.U);
            reached.Add(next.V);
        }
        return tree;
    }
}
