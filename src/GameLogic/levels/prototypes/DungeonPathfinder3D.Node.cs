namespace GameLogic.Client;

public partial class DungeonPathfinder3D
{
    /// <summary>A cell with what the present search knows about it.</summary>
    public class Node(Vector3Int position)
    {
        public Vector3Int Position { get; } = position;

        /// <summary>The cell before it on the cheapest way so far.</summary>
        public Node? Previous { get; set; }

        /// <summary>What the cheapest way so far costs.</summary>
        public float Cost { get; set; } = float.PositiveInfinity;

        /// <summary>All cells that the cheapest way so far takes before this one, those of its staircases included.</summary>
        public HashSet<Vector3Int> PreviousSet
        {
            get
            {
                HashSet<Vector3Int> cells = [];
                CollectPrevious(cells);
                return cells;
            }
        }

        /// <summary>Whether a staircase leads here from the cell before.</summary>
        internal bool IsAfterStairs { get; set; }

        /// <summary>Its number in the order in which cells were queued.</summary>
        internal int Entry { get; set; }

        internal void CollectPrevious(HashSet<Vector3Int> cells)
        {
            for (Node node = this; node.Previous is { } previous; node = previous)
            {
                cells.Add(previous.Position);
                if (node.IsAfterStairs)
                {
                    cells.UnionWith(Staircase.Cells(previous.Position, node.Position));
                }
            }
        }

        internal void Reset()
        {
            Previous = null;
            Cost = float.PositiveInfinity;
            IsAfterStairs = false;
        }
    }
}
