using System.Numerics;

namespace Velmora.BasicLib.Utils;

// Points, cells and choices.
public static partial class MathUtils
{
    /// <summary>The most points of a path: ends the loop when a step leads nowhere.</summary>
    private const int MOST_POINTS = 1001;

    /// <summary>The point on a level circle.</summary>
    public static Vector3 GetOnCirclePoint(Vector3 center, float radius, float angle)
    {
        (float sin, float cos) = MathF.SinCos(angle * Maths.DegToRad);
        return center + new Vector3(cos, 0f, sin) * radius;
    }

    /// <summary>A point anywhere in a level circle.</summary>
    public static Vector3 GetInCirclePoint(Vector3 center, float radius)
    {
        Vector2 point = Chance.InCircle() * radius;
        return center + new Vector3(point.X, 0f, point.Y);
    }

    /// <summary>The point on an upright circle.</summary>
    public static Vector3 GetInCirclePoint(Vector2 center, float radius, float angle)
    {
        (float sin, float cos) = MathF.SinCos(angle * Maths.DegToRad);
        return new Vector3(center + new Vector2(cos, sin) * radius, 0f);
    }

    /// <summary>The point at a distance from the start toward the end, and beyond.</summary>
    public static Vector3 GetBetweenPointVec3(Vector3 start, Vector3 end, float distance) => start + Maths.Normalize(end - start) * distance;

    public static Vector2 GetBetweenPoint(Vector2 start, Vector2 end, float distance) => start + Maths.Normalize(end - start) * distance;

    /// <summary>The points that lie a distance apart on the way to the end, and the end itself.</summary>
    public static List<Vector3> GetBetweenPoints(Vector3 start, Vector3 end, float distance)
    {
        List<Vector3> points = [];
        for (Vector3 point = start; Distance(point, end) > distance;)
        {
            point = GetBetweenPointVec3(point, end, distance);
            points.Add(point);
            if (points.Count == MOST_POINTS)
            {
                return points;
            }
        }
        points.Add(end);
        return points;
    }

    public static List<Vector3> GetBetweenPoints(Vector2 start, Vector2 end, float distance) =>
        GetBetweenPoints(new Vector3(start, 0f), new Vector3(end, 0f), distance);

    /// <summary>The number of a cell in a grid so many cells wide.</summary>
    public static int GetCoordinateIndex(Vector2Int pos, int size) => pos.X + size * pos.Y;

    /// <summary>Adds all cells of a rectangle, row by row.</summary>
    public static void GetPositionsWithin(Vector2Int position, Vector2Int size, ref List<Vector2Int> result)
    {
        Vector2Int end = position + size;
        for (int y = Math.Min(position.Y, end.Y); y < Math.Max(position.Y, end.Y); y++)
        {
            for (int x = Math.Min(position.X, end.X); x < Math.Max(position.X, end.X); x++)
            {
                result.Add(new Vector2Int(x, y));
            }
        }
    }

    /// <summary>Picks an index by chance, a heavy one more often; -1 when nothing has any weight.</summary>
    public static int GetIndexByWeight(List<int> weight)
    {
        int left = Chance.Range(1, weight.Sum() + 1);
        for (int i = 0; i < weight.Count; i++)
        {
            left -= weight[i];
            if (left <= 0)
            {
                return i;
            }
        }
        return -1;
    }

    /// <summary>All choices of k numbers from 1 to n, in order.</summary>
    public static List<List<int>> BuildList(int n, int k)
    {
        List<List<int>> results = [];
        if (k > 0 && k <= n)
        {
            List<int> currentList = [];
            BuildNumberList(1, n, k, ref currentList, ref results);
        }
        return results;
    }

    /// <summary>Adds all choices that begin with the current list and go on with numbers from start to end.</summary>
    public static void BuildNumberList(int start, int end, int length, ref List<int> currentList, ref List<List<int>> results)
    {
        if (currentList.Count == length)
        {
            results.Add([.. currentList]);
            return;
        }
        for (int value = start; value <= end; value++)
        {
            currentList.Add(value);
            BuildNumberList(value + 1, end, length, ref currentList, ref results);
            currentList.RemoveAt(currentList.Count - 1);
        }
    }
}
