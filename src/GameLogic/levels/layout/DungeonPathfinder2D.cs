namespace GameLogic.Client;

/// <summary>
/// Finds the cheapest way from cell to cell, over the four sides. What a step costs is for the caller to say; he must not
/// begin another search meanwhile.
/// </summary>
public partial class DungeonPathfinder2D
{
    private static readonly Vector2Int[] neighbors = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

    private readonly Grid2D<Node> m_grid;
    private readonly PriorityQueue<Node, QueuePlace> m_queue = new(100);
    private readonly HashSet<Node> m_closed = [];
    private readonly Stack<Vector2Int> m_stack = [];

    public DungeonPathfinder2D(Vector2Int size)
    {
        m_grid = new Grid2D<Node>(size, Vector2Int.Zero);
        for (int x = 0; x < size.X; x++)
        {
            for (int y = 0; y < size.Y; y++)
            {
                m_grid[x, y] = new Node(new Vector2Int(x, y));
            }
        }
    }

    /// <summary>Whether a step may be taken, and for how much.</summary>
    public record struct PathCost(bool traversable, float cost);

    /// <summary>All cells from start to end, or null when there is no way.</summary>
    /// <param name="costFunction">Gets where one stands, the cell beside it and the end.</param>
    public List<Vector2Int>? FindPath(Vector2Int start, Vector2Int end, Func<Node, Node, Vector2Int, PathCost> costFunction)
    {
        Clear();
        if (!m_grid.InBounds(end))
        {
            return null;
        }
        m_queue.Clear();
        m_closed.Clear();
        int entries = 0;
        Node first = m_grid[start];
        first.cost = 0f;
        m_queue.Enqueue(first, new QueuePlace(0f, entries++));
        while (m_queue.TryDequeue(out Node? node, out _))
        {
            if (!m_closed.Add(node))
            {
                continue;
            }
            if (node.position == end)
            {
                return ReconstructPath(node);
            }
            foreach (Vector2Int offset in neighbors)
            {
                Vector2Int place = node.position + offset;
                if (!m_grid.InBounds(place) || m_grid[place] is not { block: false } neighbor || m_closed.Contains(neighbor))
                {
                    continue;
                }
                PathCost step = costFunction(node, neighbor, end);
                float cost = node.cost + step.cost;
                if (!step.traversable || !(cost < neighbor.cost))
                {
                    continue;
                }
                if (neighbor.previous is null)
                {
                    neighbor.Entry = entries++;
                }
                neighbor.previous = node;
                neighbor.cost = cost;
                m_queue.Enqueue(neighbor, new QueuePlace(cost, neighbor.Entry));
            }
        }
        return null;
    }

    /// <summary>Forgets the last search and all blocks, as every search does when it begins.</summary>
    public void Clear() => Node.Reset();

    /// <summary>Whether the cell is blocked. The first row and column always are.</summary>
    public bool GetBlock(int x, int y) => !IsInside(x, y) || m_grid[x, y].block;

    /// <summary>Blocks a cell until the next search begins; false when it was blocked already.</summary>
    public bool SetBlock(int x, int y)
    {
        if (GetBlock(x, y))
        {
            return false;
        }
        m_grid[x, y].block = true;
        return true;
    }

    /// <summary>Blocks a cell and the eight around it.</summary>
    public void SetBlockGrid(int x, int y)
    {
        for (int row = y - 1; row <= y + 1; row++)
        {
            for (int column = x - 1; column <= x + 1; column++)
            {
                SetBlock(column, row);
            }
        }
    }

    private bool IsInside(int x, int y) => x >= 1 && y >= 1 && x < m_grid.size.X && y < m_grid.size.Y;

    private List<Vector2Int> ReconstructPath(Node last)
    {
        for (Node? node = last; node is not null; node = node.previous)
        {
            m_stack.Push(node.position);
        }
        List<Vector2Int> path = new(m_stack.Count);
        while (m_stack.TryPop(out Vector2Int position))
        {
            path.Add(position);
        }
        return path;
    }
}
