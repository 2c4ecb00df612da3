namespace GameLogic.Client;

/// <summary>What both dungeon generators do alike.</summary>
internal static class Dungeon
{
    private const double EXTRA_HALLWAYS = 0.125;

    /// <summary>A whole number from low up to, but not including, high; low when the range is empty.</summary>
    public static int Draw(this Random random, int low, int high) => high <= low ? low : random.Next(low, high);

    /// <summary>So many edges that every room can be reached, and one in eight of the others, for ways round.</summary>
    /// <exception cref="ArgumentOutOfRangeException">There are no edges.</exception>
    public static List<Prim.Edge> ChooseHallways(List<Prim.Edge> edges, Random random)
    {
        if (edges.Count == 0)
        {
            throw new ArgumentOutOfRangeException(nameof(edges), "No two rooms are joined by an edge.");
        }
        List<Prim.Edge> tree = Prim.MinimumSpanningTree(edges, edges[0].U);
        HashSet<Prim.Edge> chosen = [.. tree];
        return [.. tree, .. edges.Where(edge => !chosen.Contains(edge) && random.NextDouble() < EXTRA_HALLWAYS)];
    }
}
