using System.Numerics;

namespace GameLogic.Client;

/// <summary>Keeps the unit near somebody, as fast as he is. Never ends by itself while there is somebody.</summary>
public class FollowPlayer : NavigationTask
{
    private Vector3 lastTargetPosition;
    private bool hasMoved;

    public SharedUnit target { get; set; } = new();

    /// <summary>How far the other one goes before the unit follows, and how near it comes.</summary>
    public SharedFloat moveDistance { get; set; } = 2f;

    protected override void OnStart()
    {
        base.OnStart();
        if (target.Value == null)
        {
            return;
        }
        // So far away that the first update sets off.
        lastTargetPosition = target.Value.Transform.Position + Vector3.One * (moveDistance.Value + 1f);
        hasMoved = false;
    }

    protected override TreeStatus OnUpdate()
    {
        if (target.Value == null)
        {
            return TreeStatus.Failure;
        }
        if (target.Value is Player { unitProp: { } prop })
        {
            // In every update: when the way began he may have been stunned.
            Agent.Speed = prop.speedValue;
        }
        Vector3 place = target.Value.Transform.Position;
        if (Vector3.Distance(lastTargetPosition, place) >= moveDistance.Value)
        {
            SetDestination(place);
            lastTargetPosition = place;
            hasMoved = true;
        }
        else if (hasMoved && Vector3.Distance(Transform.Position, place) < moveDistance.Value)
        {
            Stop();
            hasMoved = false;
            lastTargetPosition = place;
        }
        return TreeStatus.Running;
    }
}
