using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Finds short ways over a floor: first which areas to walk through, then the tightest line through the doors
/// between them. One finder serves all who walk, so a search allocates nothing.
/// </summary>
internal sealed class PathFinder(Floor floor)
{
    private readonly PriorityQueue<int, float> _open = new();
    private readonly Step[] _steps = new Step[floor.Areas.Length];
    private readonly List<(Vector2 Left, Vector2 Right)> _doors = [];
    private int _search;

    /// <summary>How an area was reached in the search with this number.</summary>
    private record struct Step(int Search, int From, Vector2 Entry, float Walked, bool IsDone);

    /// <summary>
    /// Writes the corners of the way, the start first. Where the end cannot be reached, the way leads to the nearest point that can.
    /// </summary>
    public void Find(Vector2 start, Vector2 end, List<Vector2> corners)
    {
        corners.Clear();
        start = floor.Nearest(start, out int first);
        end = floor.Nearest(end, out int last);
        corners.Add(start);
        if (!floor.IsFree(start, end, out _))
        {
            int reached = Search(first, last, start, end);
            end = Vector2.Clamp(end, floor.Areas[reached].Min, floor.Areas[reached].Max);
            CollectDoors(reached);
            Tighten(start, end, corners);
        }
        corners.Add(end);
    }

    /// <summary>Searches from area to area and returns the last one, or the one nearest to the end when there is no way.</summary>
    private int Search(int first, int last, Vector2 start, Vector2 end)
    {
        _search++;
        _open.Clear();
        _steps[first] = new Step(_search, -1, start, 0f, IsDone: false);
        _open.Enqueue(first, 0f);
        (int nearest, float nearestDistance) = (first, float.PositiveInfinity);
        while (_open.TryDequeue(out int at, out _))
        {
            if (at == last)
            {
                return last;
            }
            ref Step step = ref _steps[at];
            if (step.IsDone)
            {
                continue;
            }
            step.IsDone = true;
            float distance = Vector2.DistanceSquared(end, Vector2.Clamp(end, floor.Areas[at].Min, floor.Areas[at].Max));
            if (distance < nearestDistance)
            {
                (nearest, nearestDistance) = (at, distance);
            }
            foreach (Floor.Door door in floor.DoorsOf(at))
            {
                Vector2 entry = Through(door, step.Entry, end);
                float walked = step.Walked + Vector2.Distance(step.Entry, entry);
                ref Step next = ref _steps[door.To];
                if (!door.IsCorner && (next.Search != _search || (!next.IsDone && walked < next.Walked)))
                {
                    next = new Step(_search, at, entry, walked, IsDone: false);
                    _open.Enqueue(door.To, walked + Vector2.Distance(entry, end));
                }
            }
        }
        return nearest;
    }

    /// <summary>Where the straight way to the end passes the door, or the point of the door nearest to that.</summary>
    private static Vector2 Through(in Floor.Door door, Vector2 from, Vector2 end)
    {
        int across = door.Max.X - door.Min.X < door.Max.Y - door.Min.Y ? 0 : 1;
        float way = end[across] - from[across];
        float part = way == 0f ? 0f : Maths.Clamp01((door.Min[across] - from[across]) / way);
        return Vector2.Clamp(Vector2.Lerp(from, end, part), door.Min, door.Max);
    }

    private void CollectDoors(int reached)
    {
        _doors.Clear();
        for (int to = reached; _steps[to].From >= 0; to = _steps[to].From)
        {
            int from = _steps[to].From;
            foreach (Floor.Door door in floor.DoorsOf(from))
            {
                if (door.To == to)
                {
                    // The way leads out of one area into the other, so its direction tells left from right.
                    Vector2 middle = (door.Min + door.Max) / 2f;
                    Vector2 ahead = middle - Vector2.Clamp(middle, floor.Areas[from].Min + new Vector2(0.1f), floor.Areas[from].Max - new Vector2(0.1f));
                    _doors.Add(Turn(ahead, door.Max - door.Min) > 0f ? (door.Max, door.Min) : (door.Min, door.Max));
                    break;
                }
            }
        }
        _doors.Reverse();
    }

    /// <summary>String pulling (the funnel algorithm): corners remain only where the path touches an edge.</summary>
    private void Tighten(Vector2 start, Vector2 end, List<Vector2> corners)
    {
        _doors.Add((end, end));
        Vector2 apex = start, left = start, right = start;
        int leftDoor = -1, rightDoor = -1;
        for (int i = 0; i < _doors.Count; i++)
        {
            (Vector2 newLeft, Vector2 newRight) = _doors[i];
            if (Turn(right - apex, newRight - apex) >= 0f)
            {
                if (apex == right || Turn(left - apex, newRight - apex) < 0f)
                {
                    (right, rightDoor) = (newRight, i);
                }
                else
                {
                    Corner(left, leftDoor);
                    continue;
                }
            }
            if (Turn(left - apex, newLeft - apex) <= 0f)
            {
                if (apex == left || Turn(right - apex, newLeft - apex) > 0f)
                {
                    (left, leftDoor) = (newLeft, i);
                }
                else
                {
                    Corner(right, rightDoor);
                }
            }

            // A corner of the path; go on from the door at which it lies.
            void Corner(Vector2 at, int door)
            {
                if (at != corners[^1])
                {
                    corners.Add(at);
                }
                (apex, left, right) = (at, at, at);
                (leftDoor, rightDoor) = (door, door);
                i = door;
            }
        }
    }

    /// <summary>Positive when b lies to the left of a.</summary>
    private static float Turn(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
