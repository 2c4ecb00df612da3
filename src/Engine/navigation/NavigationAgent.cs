using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// Walks its object over the floor to a destination, round corners and past the others. Without a floor it waits.
/// Other code may move the object at any time; the agent goes on from there.
/// </summary>
public sealed class NavigationAgent : Component
{
    private readonly Route _route = new();
    private Floor? _floor;
    private Vector3? _destination;
    private Vector2 _arrivedAt;
    private Vector2? _push;

    /// <summary>Units a second.</summary>
    public float Speed { get; set; } = 3.5f;

    /// <summary>How fast the speed changes, in units a second each second.</summary>
    public float Acceleration { get; set; } = 20f;

    /// <summary>How fast the object turns to where it goes, in degrees a second.</summary>
    public float AngularSpeed { get; set; } = 360f;

    /// <summary>How much room the figure takes; others keep clear of it.</summary>
    public float Radius { get; set; } = 0.5f;

    /// <summary>Whether the object turns to where it goes.</summary>
    public bool UpdateRotation { get; set; } = true;

    /// <summary>Whether the object is kept upright, however it was turned.</summary>
    public bool UpdateUpAxis { get; set; } = true;

    /// <summary>Makes the agent stand still; it keeps its way and goes on when this is taken back.</summary>
    public bool IsStopped { get; set; }

    /// <summary>Whether the way to the destination is still to be found. That happens later in the frame, or once there is a floor.</summary>
    public bool PathPending { get; private set; }

    /// <summary>Whether the agent is on its way.</summary>
    public bool HasPath => !_route.IsOver;

    /// <summary>
    /// Where the agent goes: exactly what was set last, also where no floor is; then it stops as near as it can.
    /// After a warp or a reset, or once something has carried it away from where it arrived, this is where it stands.
    /// </summary>
    public Vector3 Destination
    {
        get => _destination ?? Transform.Position;
        set
        {
            // Callers often set the same destination in every frame; search again only when it changes.
            PathPending |= value != _destination || !HasPath;
            _destination = value;
        }
    }

    /// <summary>What is left of the way, round all corners; 0 when there is none.</summary>
    public float RemainingDistance => _route.LengthFrom(Navigation.OnFloor(Transform.Position));

    /// <summary>
    /// How the agent moved last. Setting it pushes the agent for one frame, height ignored; from then on it slows down,
    /// so whoever steers by hand sets it again and again.
    /// </summary>
    public Vector3 Velocity
    {
        get => Navigation.InWorld(Pace);
        set => _push = Navigation.OnFloor(value);
    }

    /// <summary>Where the agent is in the frame under way.</summary>
    internal Vector2 Place { get; private set; }

    internal Vector2 Pace { get; private set; }

    /// <summary>How the agent would move if it were alone.</summary>
    internal Vector2 Wish { get; private set; }

    /// <summary>The change of pace that leads past the others.</summary>
    internal Vector2 Swerve { get; set; }

    /// <summary>The step that separates the agent from others that overlap it.</summary>
    internal Vector2 Aside { get; set; }

    /// <summary>Whether another agent stands on the destination.</summary>
    internal bool IsEndTaken { get; set; }

    /// <summary>How much the agent's radius shrinks, from 0 to 1: one that is blocked for a while squeezes through the others.</summary>
    internal float Squeeze { get; private set; }

    /// <summary>Puts the object on the floor point nearest to a place, at any distance, and ends its way. Also works while switched off.</summary>
    public void Warp(Vector3 position)
    {
        ResetPath();
        Pace = Vector2.Zero;
        Transform.Position = Navigation.Nearest(position, float.PositiveInfinity, out Vector3 found) ? found : position;
    }

    /// <summary>Forgets the destination and comes to rest.</summary>
    public void ResetPath()
    {
        _route.Clear();
        _destination = null;
        _push = null;
        PathPending = false;
    }

    /// <summary>Finds the way from here without walking it.</summary>
    public bool FindPath(Vector3 to, NavigationPath path) => Navigation.FindPath(Transform.Position, to, path);

    protected override void OnEnable() => Crowd.Add(this);

    protected override void OnDisable()
    {
        Crowd.Remove(this);
        ResetPath();
        Pace = Vector2.Zero;
    }

    /// <summary>Whether the agent's destination is this spot, so that it need not avoid whoever stands there.</summary>
    internal bool IsHeadingFor(Vector2 place, float within) => HasPath && Vector2.DistanceSquared(_route.End, place) < within * within;

    /// <summary>First pass: chooses the velocity, before any agent moves.</summary>
    internal void Plan(Floor floor, PathFinder finder, float seconds)
    {
        Place = floor.Nearest(Navigation.OnFloor(Transform.Position), out _);
        PathPending |= floor != _floor && HasPath;
        _floor = floor;
        if (PathPending)
        {
            PathPending = false;
            _route.Find(finder, Place, Navigation.OnFloor(_destination!.Value));
        }
        if (HasPath)
        {
            _route.Follow(floor, finder, Place);
            _arrivedAt = Place;
        }
        else if (Vector2.Distance(Place, _arrivedAt) > 0.1f)
        {
            _destination = null;
        }
        Wish = _push ?? (HasPath && !IsStopped ? Heading(seconds) : Vector2.Zero);
        Swerve = Aside = Vector2.Zero;
        IsEndTaken = false;
    }

    /// <summary>Second pass: moves, once all agents have chosen.</summary>
    internal void Move(Floor floor, float seconds)
    {
        Vector2 pace = _push ?? Toward(Pace, Shorten(Wish + Swerve, Speed), Acceleration * seconds);
        Vector2 end = Place + pace * seconds;
        Vector2 place = floor.Nearest(end, out _);
        // At an edge, keep only the part of the velocity along it.
        Pace = pace + (place - end) / seconds;
        if (_push is not null)
        {
            _push = null;
            Pace = Toward(Pace, Vector2.Zero, Acceleration * seconds);
        }
        Vector3 position = Navigation.InWorld(Aside == Vector2.Zero ? place : floor.Nearest(place + Aside, out _));
        if (position != Transform.Position)
        {
            Transform.Position = position;
        }
        // An agent whose destination is taken waits beside it instead of squeezing through.
        bool isHeldUp = !IsEndTaken && Vector2.Dot(Navigation.OnFloor(position) - Place, Wish) < 0.3f * Wish.LengthSquared() * seconds;
        Squeeze = Maths.Clamp01(Squeeze + (isHeldUp ? 2f : -1f) * seconds);
        Turn(seconds);
    }

    private Vector2 Heading(float seconds)
    {
        Vector2 way = _route.Next - Place;
        float length = way.Length();
        // Brake in time to stop at the end.
        float speed = _route.LeadsStraightToEnd ? MathF.Min(Speed, MathF.Min(MathF.Sqrt(2f * Acceleration * length), length / seconds)) : Speed;
        return way / MathF.Max(length, 1e-4f) * speed;
    }

    private void Turn(float seconds)
    {
        Quaternion rotation = Transform.Rotation;
        Vector3 forward = Vector3.Transform(Vector3.UnitZ, rotation);
        if (UpdateRotation && Wish != Vector2.Zero)
        {
            // A blocked agent faces its path instead of turning with every push.
            Vector2 ahead = Pace + Wish;
            float turn = MathF.IEEERemainder(MathF.Atan2(ahead.X, ahead.Y) - MathF.Atan2(forward.X, forward.Z), MathF.Tau) * Maths.RadToDeg;
            float most = AngularSpeed * seconds;
            forward = Maths.RotateAboutUp(forward, Math.Clamp(turn * Maths.Clamp01(12f * seconds), -most, most));
        }
        Quaternion turned = Maths.Look(UpdateUpAxis ? forward with { Y = 0f } : forward, rotation);
        if (MathF.Abs(Quaternion.Dot(turned, rotation)) < 0.9999999f)
        {
            Transform.Rotation = turned;
        }
    }

    private static Vector2 Shorten(Vector2 vector, float most)
    {
        float length = vector.Length();
        return length > most ? vector * (most / length) : vector;
    }

    private static Vector2 Toward(Vector2 from, Vector2 to, float most) => from + Shorten(to - from, most);
}
