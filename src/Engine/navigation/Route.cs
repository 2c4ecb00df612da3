using System.Numerics;

namespace Velmora.Engine;

/// <summary>The path that an agent follows.</summary>
internal sealed class Route
{
    private const float Arrived = 0.02f;

    private readonly List<Vector2> _corners = [];
    private int _next;

    public bool IsOver => _next >= _corners.Count;

    /// <summary>The corner to walk to now.</summary>
    public Vector2 Next => _corners[_next];

    public Vector2 End => _corners[^1];

    public bool LeadsStraightToEnd => _next == _corners.Count - 1;

    public float LengthFrom(Vector2 place)
    {
        float length = 0f;
        for (int i = _next; i < _corners.Count; i++)
        {
            length += Vector2.Distance(place, _corners[i]);
            place = _corners[i];
        }
        return length;
    }

    public void Find(PathFinder finder, Vector2 from, Vector2 to)
    {
        finder.Find(from, to, _corners);
        _next = 1;
    }

    /// <summary>Updates the next corner from the agent's position, which others may have pushed off the path.</summary>
    public void Follow(Floor floor, PathFinder finder, Vector2 place)
    {
        if (!LeadsStraightToEnd && floor.IsFree(place, _corners[_next + 1], out _))
        {
            _next++;
        }
        else if (!floor.IsFree(place, Next, out _) || HasPassedCorner(place))
        {
            Find(finder, place, End);
        }
        if (LeadsStraightToEnd && Vector2.Distance(place, End) < Arrived)
        {
            Clear();
        }
    }

    /// <summary>
    /// From behind a corner the next one may be hidden by a third on the same line. Whoever turned back for a better view would
    /// do so for ever.
    /// </summary>
    private bool HasPassedCorner(Vector2 place) => !LeadsStraightToEnd && Vector2.Dot(Next - place, Next - _corners[_next - 1]) <= 0f;

    public void Clear()
    {
        _corners.Clear();
        _next = 0;
    }
}
