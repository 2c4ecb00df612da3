using System.Numerics;

namespace GameLogic.Client;

/// <summary>Lets the unit walk to an object or to a place. Fails when it cannot walk now.</summary>
public class SeekDest : SeekBase
{
    /// <summary>How far the target moves before the unit looks for another way.</summary>
    private const float MIN_CHANGE = 0.2f;

    /// <summary>Whom to follow; without one the place counts.</summary>
    public SharedSceneObject target { get; set; } = new();

    public SharedVector3 targetPosition { get; set; } = new();

    protected override Vector3 Target() => target.Value == null ? targetPosition.Value : target.Value.Transform.Position;

    protected override TreeStatus OnUpdate()
    {
        if (!m_dynamicUnit.isCanMove)
        {
            return TreeStatus.Failure;
        }
        if (HasArrived())
        {
            return TreeStatus.Success;
        }
        Vector3 goal = Target();
        if (MathUtils.Distance2D(Agent.Destination, goal) > MIN_CHANGE)
        {
            SetDestination(goal);
        }
        return TreeStatus.Running;
    }
}
