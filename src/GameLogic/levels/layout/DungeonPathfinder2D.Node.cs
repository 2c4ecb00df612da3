namespace GameLogic.Client;

public partial class DungeonPathfinder2D
{
    /// <summary>A cell with what the present search knows about it.</summary>
    public class Node(Vector2Int position)
    {
        // Shared by all path finders, for no search begins before another one has ended.
        private static readonly List<Node> Rubbish = new(300);

        private bool m_isRubbish;
        private Node? m_previous;
        private float m_cost = float.PositiveInfinity;
        private bool m_block;

        public Vector2Int position { get; } = position;

        /// <summary>The cell before it on the cheapest way so far.</summary>
        public Node? previous
        {
            get => m_previous;
            set
            {
                m_previous = value;
                AddRubbish(this);
            }
        }

        /// <summary>What the cheapest way so far costs.</summary>
        public float cost
        {
            get => m_cost;
            set
            {
                m_cost = value;
                AddRubbish(this);
            }
        }

        public bool block
        {
            get => m_block;
            set
            {
                m_block = value;
                AddRubbish(this);
            }
        }

        /// <summary>Its number in the order in which cells were queued.</summary>
        internal int Entry { get; set; }

        /// <summary>Remembers a node that the next search has to clear.</summary>
        public static void AddRubbish(Node node)
        {
            if (!node.m_isRubbish)
            {
                node.m_isRubbish = true;
                Rubbish.Add(node);
            }
        }

        /// <summary>Clears every node that was touched since the last time.</summary>
        public static void Reset()
        {
            foreach (Node node in Rubbish)
            {
                node.Clear();
            }
            Rubbish.Clear();
        }

        public void Clear()
        {
            m_previous = null;
            m_cost = float.PositiveInfinity;
            m_block = false;
            m_isRubbish = false;
        }
    }
}
