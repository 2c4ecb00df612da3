using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Makes a <see cref="Floor"/> from the rectangles that lie on the ground: whatever they cover together,
/// less a margin at its edge, so that figures do not stand half over it.
/// </summary>
internal static class FloorPlan
{
    private const float Margin = 0.5f;

    // Edges closer than this are one edge.
    private const float SameEdge = 1e-2f;

    /// <summary>The floor on these rectangles, or null when nothing is left of them.</summary>
    public static Floor? Draw(IReadOnlyList<Rect> tiles)
    {
        // Between neighbouring cuts nothing changes, so the plan is a grid of uneven cells.
        float[] cutsX = Cuts(tiles.SelectMany(tile => new[] { tile.X, tile.XMax }));
        float[] cutsY = Cuts(tiles.SelectMany(tile => new[] { tile.Y, tile.YMax }));
        int[,] covered = new int[cutsX.Length, cutsY.Length];
        foreach (Rect tile in tiles)
        {
            for (int x = Cut(cutsX, tile.X); x < Cut(cutsX, tile.XMax); x++)
            {
                for (int y = Cut(cutsY, tile.Y); y < Cut(cutsY, tile.YMax); y++)
                {
                    covered[x, y] = 1;
                }
            }
        }
        return Connect(Merge(Shrink(covered, cutsX, cutsY), cutsX, cutsY));
    }

    private static float[] Cuts(IEnumerable<float> edges)
    {
        List<float> cuts = [];
        foreach (float cut in edges.SelectMany(edge => new[] { edge - Margin, edge, edge + Margin }).Order())
        {
            if (cuts.Count == 0 || cut - cuts[^1] > SameEdge)
            {
                cuts.Add(cut);
            }
        }
        return [.. cuts];
    }

    /// <summary>The index of the cut at this place.</summary>
    private static int Cut(float[] cuts, float at)
    {
        int index = Array.BinarySearch(cuts, at - SameEdge);
        return index < 0 ? ~index : index;
    }

    /// <summary>Keeps the cells around which everything within the margin is covered.</summary>
    private static bool[,] Shrink(int[,] covered, float[] cutsX, float[] cutsY)
    {
        (int width, int height) = (cutsX.Length, cutsY.Length);
        // How many cells are covered to the lower left of each cut.
        int[,] sums = new int[width, height];
        for (int x = 1; x < width; x++)
        {
            for (int y = 1; y < height; y++)
            {
                sums[x, y] = covered[x - 1, y - 1] + sums[x - 1, y] + sums[x, y - 1] - sums[x - 1, y - 1];
            }
        }
        bool[,] kept = new bool[width, height];
        for (int x = 0; x < width - 1; x++)
        {
            (int left, int right) = Around(cutsX, x);
            for (int y = 0; y < height - 1; y++)
            {
                (int low, int high) = Around(cutsY, y);
                kept[x, y] = left >= 0 && low >= 0 && right < width && high < height
                    && sums[right, high] - sums[left, high] - sums[right, low] + sums[left, low] == (right - left) * (high - low);
            }
        }
        return kept;
    }

    /// <summary>The cuts that hold a cell with the margin on both sides.</summary>
    private static (int First, int Last) Around(float[] cuts, int cell)
    {
        int first = Cut(cuts, cuts[cell] - Margin), last = Cut(cuts, cuts[cell + 1] + Margin);
        return (first < cuts.Length && cuts[first] > cuts[cell] - Margin + SameEdge ? first - 1 : first, last);
    }

    /// <summary>Joins cells to rectangles, each as large as it can be made from where it begins.</summary>
    private static List<Rect> Merge(bool[,] cells, float[] cutsX, float[] cutsY)
    {
        List<Rect> merged = [];
        for (int y = 0; y < cutsY.Length; y++)
        {
            for (int x = 0; x < cutsX.Length; x++)
            {
                if (!cells[x, y])
                {
                    continue;
                }
                (int right, int high) = Grow(cells, x, y);
                for (int i = x; i < right; i++)
                {
                    for (int j = y; j < high; j++)
                    {
                        cells[i, j] = false;
                    }
                }
                merged.Add(Rect.FromMinMax(new Vector2(cutsX[x], cutsY[y]), new Vector2(cutsX[right], cutsY[high])));
            }
        }
        return merged;
    }

    private static (int Right, int High) Grow(bool[,] cells, int x, int y)
    {
        (int Right, int High) best = (x + 1, y + 1);
        int most = 0;
        int limit = int.MaxValue;
        for (int high = y; cells[x, high]; high++)
        {
            int right = x;
            while (right < limit && cells[right, high])
            {
                right++;
            }
            limit = right;
            if ((right - x) * (high + 1 - y) > most)
            {
                most = (right - x) * (high + 1 - y);
                best = (right, high + 1);
            }
        }
        return best;
    }

    private static Floor? Connect(List<Rect> rects)
    {
        Floor.Area[] areas = new Floor.Area[rects.Count];
        List<Floor.Door> doors = [];
        for (int i = 0; i < rects.Count; i++)
        {
            int first = doors.Count;
            for (int j = 0; j < rects.Count; j++)
            {
                Vector2 min = Vector2.Max(rects[i].Min, rects[j].Min), max = Vector2.Min(rects[i].Max, rects[j].Max);
                if (i != j && max.X - min.X > -SameEdge && max.Y - min.Y > -SameEdge)
                {
                    doors.Add(new Floor.Door(j, Vector2.Min(min, max), Vector2.Max(min, max)));
                }
            }
            areas[i] = new Floor.Area(rects[i].Min, rects[i].Max, first, doors.Count - first);
        }
        return areas.Length == 0 ? null : new Floor(areas, [.. doors]);
    }
}
