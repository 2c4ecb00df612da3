namespace GameLogic.Client;

/// <summary>
/// Finds the cheapest way through several floors: over the four sides of a cell, or by a staircase to the next floor, which ends
/// three cells farther. A way never crosses itself or its own staircases.
/// </summary>
public partial class DungeonPathfinder3D
{
    private static readonly Vector3Int[] neighbors =
    [
        new(1, 0, 0), new(-1, 0, 0), new(0, 0, 1), new(0, 0, -1),
        new(3, 1, 0), new(-3, 1, 0), new(0, 1, 3), new(0, 1, -3),
        new(3, -1, 0), new(-3, -1, 0), new(0, -1, 3), new(0, -1, -3),
    ];

    private readonly Grid3D<Node> grid;
    private readonly List<Node> nodes = [];
    private readonly PriorityQueue<Node, QueuePlace> queue = new();
    private readonly HashSet<Node> closed = [];
    private readonly HashSet<Vector3Int> used = [];

    public DungeonPathfinder3D(Vector3Int size)
    {
        grid = new Grid3D<Node>(size, Vector3Int.Zero);
        for (int x = 0; x < size.X; x++)
        {
            for (int y = 0; y < size.Y; y++)
            {
                for (int z = 0; z < size.Z; z++)
                {
                    nodes.Add(grid[x, y, z] = new Node(new Vector3Int(x, y, z)));
                }
            }
        }
    }

    /// <summary>Whether a step may be taken, for how much, and whether it is a staircase.</summary>
    public record struct PathCost(bool traversable, float cost, bool isStairs);

    /// <summary>The cells from start to end, without those under the staircases; null when there is no way.</summary>
    public List<Vector3Int>? FindPath(Vector3Int start, Vector3Int end, Func<Node, Node, PathCost> costFunction)
    {
        nodes.ForEach(static node => node.Reset());
        queue.Clear();
        closed.Clear();
        int entries = 0;
        Node first = grid[start];
        first.Cost = 0f;
        queue.Enqueue(first, new QueuePlace(0f, entries++));
        while (queue.TryDequeue(out Node? node, out _))
        {
            if (!closed.Add(node))
            {
                continue;
            }
            if (node.Position == end)
            {
                return ReconstructPath(node);
            }
            used.Clear();
            node.CollectPrevious(used);
            foreach (Vector3Int offset in neighbors)
            {
                Vector3Int place = node.Position + offset;
                if (!grid.InBounds(place) || closed.Contains(grid[place]) || used.Contains(place))
                {
                    continue;
                }
                Node neighbor = grid[place];
                PathCost step = costFunction(node, neighbor);
                float cost = node.Cost + step.cost;
                if (!step.traversable || !(cost < neighbor.Cost) || (step.isStairs && used.Overlaps(Staircase.Cells(node.Position, place))))
                {
                    continue;
                }
                if (neighbor.Previous is null)
                {
                    neighbor.Entry = entries++;
                }
                neighbor.Previous = node;
                neighbor.Cost = cost;
                neighbor.IsAfterStairs = step.isStairs;
                queue.Enqueue(neighbor, new QueuePlace(cost, neighbor.Entry));
            }
        }
        return null;
    }

    private static List<Vector3Int> ReconstructPath(Node last)
    {
        List<Vector3Int> path = [];
        for (Node? node = last; node is not null; node = node.Previous)
        {
            path.Add(node.Position);
        }
        path.Reverse();
        return path;
    }
}
