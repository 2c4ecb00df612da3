using System.Numerics;
using Velmora.BasicLib.Pool;
using Velmora.Engine;

namespace Velmora.Gallery.Proving;

/// <summary>Whether the fighter has taken its last blow.</summary>
internal sealed class IsBeaten : ConditionTask
{
    protected override TreeStatus OnUpdate() => GetComponent<Fighter>()!.Health > 0 ? TreeStatus.Failure : TreeStatus.Success;
}

/// <summary>Whether the target is there and stands.</summary>
internal sealed class Stands : ConditionTask
{
    public SharedFighter Target = null!;

    protected override TreeStatus OnUpdate() => Target.Standing is null ? TreeStatus.Failure : TreeStatus.Success;
}

internal sealed class IsOn : ConditionTask
{
    public SharedBool Flag = null!;

    protected override TreeStatus OnUpdate() => Flag.Value ? TreeStatus.Success : TreeStatus.Failure;
}

/// <summary>Looks for the nearest foe, and makes it the target.</summary>
internal sealed class SeesFoe : ConditionTask
{
    public SharedFighter Target = null!;
    public float Distance = 1f;

    private static readonly Collider[] s_found = new Collider[32];

    protected override TreeStatus OnUpdate()
    {
        Target.Value = null;
        float nearest = float.PositiveInfinity;
        int count = Physics.Overlap(Transform.Position, Distance, GetComponent<Fighter>()!.Foes, s_found);
        foreach (Collider collider in s_found.AsSpan(0, count))
        {
            float distance = Vector3.DistanceSquared(collider.Transform.Position, Transform.Position);
            if (distance < nearest && collider.GetComponent<Fighter>() is { Health: > 0 } foe)
            {
                (Target.Value, nearest) = (foe, distance);
            }
        }
        return Target.Value is null ? TreeStatus.Failure : TreeStatus.Success;
    }
}

/// <summary>Waits for some seconds of game time.</summary>
internal sealed class Rest : ActionTask
{
    /// <summary>From and to.</summary>
    public Vector2 Seconds;

    private float _end;

    protected override void OnStart() => _end = Time.Now + Chance.Range(Seconds.X, Seconds.Y);

    protected override TreeStatus OnUpdate() => Time.Now < _end ? TreeStatus.Running : TreeStatus.Success;
}

/// <summary>Plays a clip to its end.</summary>
internal sealed class Play : ActionTask
{
    public string Clip = "";

    private AnimationPlayer _body = null!;

    protected internal override void OnAwake() => _body = GetComponent<AnimationPlayer>()!;

    protected override void OnStart() => _body.Play(Clip);

    protected override TreeStatus OnUpdate() => _body.Current?.Name == Clip ? TreeStatus.Running : TreeStatus.Success;
}

/// <summary>Goes to a place and then forgets about it.</summary>
internal sealed class Walk : NavigationTask
{
    public SharedVector3 Place = null!;
    public SharedBool Walks = null!;

    protected override TreeStatus OnUpdate()
    {
        if (Agent.Destination != Place.Value)
        {
            SetDestination(Place.Value);
        }
        Walks.Value = !HasArrived();
        return Walks.Value ? TreeStatus.Running : TreeStatus.Success;
    }
}

/// <summary>Follows the target until it is within reach and nothing but floor lies between.</summary>
internal sealed class Approach : NavigationTask
{
    public SharedFighter Target = null!;
    public float Reach = 1f;

    protected override TreeStatus OnUpdate()
    {
        if (Target.Standing is not { } target)
        {
            return TreeStatus.Failure;
        }
        Vector3 place = target.Transform.Position;
        if (Vector3.Distance(Transform.Position, place) < Reach && !Navigation.Ray(Transform.Position, place, out _))
        {
            return TreeStatus.Success;
        }
        SetDestination(place);
        return TreeStatus.Running;
    }
}

/// <summary>Gives the body up to the cubes and itself back to its pool, in the middle of its own tree.</summary>
internal sealed class Burst : ActionTask
{
    protected override TreeStatus OnUpdate()
    {
        Raider raider = GetComponent<Raider>()!;
        raider.Burst();
        PoolMgr.Ins.Recycle(raider);
        return TreeStatus.Success;
    }
}
