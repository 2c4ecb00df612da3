using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// The navigation mesh: the ground that can be walked on, seen from above, so y is the world's z. It is cut into
/// rectangles ("areas") that touch each other.
/// </summary>
internal sealed class Floor(Floor.Area[] areas, Floor.Door[] doors)
{
    // Rectangles are taken this much larger, so that rounding opens no gaps between them.
    private const float Slack = 1e-3f;

    /// <summary>One rectangle; its doors stand next to each other.</summary>
    public record struct Area(Vector2 Min, Vector2 Max, int FirstDoor, int DoorCount);

    /// <summary>The border that an area shares with another one: a line, or a single corner, through which a ray passes but no path.</summary>
    public readonly record struct Door(int To, Vector2 Min, Vector2 Max)
    {
        public bool IsCorner => Max.X - Min.X < 10f * Slack && Max.Y - Min.Y < 10f * Slack;
    }

    public ReadOnlySpan<Area> Areas => areas;

    public ReadOnlySpan<Door> DoorsOf(int area) => doors.AsSpan(areas[area].FirstDoor, areas[area].DoorCount);

    /// <summary>The point of the floor nearest to this one, and the area it lies in.</summary>
    public Vector2 Nearest(Vector2 point, out int area)
    {
        Vector2 best = point;
        float bestDistance = float.PositiveInfinity;
        area = -1;
        for (int i = 0; i < areas.Length && bestDistance > 0f; i++)
        {
            Vector2 candidate = Vector2.Clamp(point, areas[i].Min, areas[i].Max);
            float distance = Vector2.DistanceSquared(point, candidate);
            if (distance < bestDistance)
            {
                (best, bestDistance, area) = (candidate, distance, i);
            }
        }
        return best;
    }

    /// <summary>Whether one can go straight from one point to another; if not, the end is where the floor stops.</summary>
    public bool IsFree(Vector2 from, Vector2 to, out Vector2 end)
    {
        Vector2 start = Nearest(from, out int area);
        float length = Vector2.Distance(start, to);
        Vector2 direction = length > 0f ? (to - start) / length : Vector2.Zero;
        Cross(areas[area], start, direction, out float reached);
        while (reached < length)
        {
            int next = -1;
            float farthest = reached;
            foreach (Door door in DoorsOf(area))
            {
                if (Cross(areas[door.To], start, direction, out float leave) <= reached && leave > farthest)
                {
                    (next, farthest) = (door.To, leave);
                }
            }
            if (next < 0)
            {
                end = Vector2.Clamp(start + direction * reached, areas[area].Min, areas[area].Max);
                return false;
            }
            (area, reached) = (next, farthest);
        }
        end = to;
        return true;
    }

    /// <summary>The distances at which a ray enters and leaves an area; it enters at infinity when it passes by.</summary>
    private static float Cross(in Area area, Vector2 start, Vector2 direction, out float leave)
    {
        float enter = float.NegativeInfinity;
        leave = float.PositiveInfinity;
        for (int axis = 0; axis < 2; axis++)
        {
            float low = area.Min[axis] - Slack - start[axis], high = area.Max[axis] + Slack - start[axis], step = direction[axis];
            if (step != 0f)
            {
                enter = MathF.Max(enter, MathF.Min(low / step, high / step));
                leave = MathF.Min(leave, MathF.Max(low / step, high / step));
            }
            else if (low > 0f || high < 0f)
            {
                leave = float.NegativeInfinity;
            }
        }
        return enter <= leave ? enter : float.PositiveInfinity;
    }
}
