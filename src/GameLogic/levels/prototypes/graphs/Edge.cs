namespace Graphs;

/// <summary>A line between two vertices, without a direction.</summary>
public class Edge(Vertex u, Vertex v) : Simplex(u, v)
{
    public Edge() : this(new Vertex(), new Vertex())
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
}
