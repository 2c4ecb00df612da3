using System.Numerics;

namespace Velmora.Engine;

/// <summary>The corners of a way over the floor, from where it begins to where it ends. One object can take many ways in turn.</summary>
public sealed class NavigationPath
{
    public List<Vector3> Corners { get; } = [];
}

/// <summary>
/// Questions to the floor that figures walk on: the last one that a <see cref="NavigationSurface"/> has built.
/// It lies at height 0. While there is none, nothing is found and nobody walks.
/// </summary>
public static class Navigation
{
    private static readonly List<Vector2> s_corners = [];

    internal static Floor? Floor { get; private set; }

    internal static PathFinder? Finder { get; private set; }

    /// <summary>Finds the point of the floor nearest to this one, if it lies within the radius.</summary>
    public static bool Nearest(Vector3 point, float radius, out Vector3 found)
    {
        found = point;
        if (Floor is null)
        {
            return false;
        }
        found = InWorld(Floor.Nearest(OnFloor(point), out _));
        return Vector3.Distance(found, point) <= radius;
    }

    /// <summary>Whether the floor ends on the straight way from one point to another; the hit is its edge, or else the way's end.</summary>
    public static bool Ray(Vector3 from, Vector3 to, out Vector3 hit)
    {
        Vector2 end = default;
        bool isBlocked = Floor is not null && !Floor.IsFree(OnFloor(from), OnFloor(to), out end);
        hit = isBlocked ? InWorld(end) : to;
        return isBlocked;
    }

    /// <summary>Finds the shortest way. Where the end cannot be reached it leads as near as one can get. False without a floor.</summary>
    public static bool FindPath(Vector3 from, Vector3 to, NavigationPath path)
    {
        path.Corners.Clear();
        if (Finder is null)
        {
            return false;
        }
        Finder.Find(OnFloor(from), OnFloor(to), s_corners);
        foreach (Vector2 corner in s_corners)
        {
            path.Corners.Add(InWorld(corner));
        }
        return true;
    }

    internal static void Use(Floor? floor)
    {
        Floor = floor;
        Finder = floor is null ? null : new PathFinder(floor);
    }

    internal static Vector2 OnFloor(Vector3 point) => new(point.X, point.Z);

    internal static Vector3 InWorld(Vector2 point) => new(point.X, 0f, point.Y);
}
