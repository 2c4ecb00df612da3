namespace GameLogic.Client;

/// <summary>Whether the unit is at a place.</summary>
public class CheckMoveArrived : UnitCondition<DynamicUnit>
{
    public SharedVector3 targetPos { get; set; } = new();

    public SharedFloat arriveDistance { get; set; } = 0.2f;

    protected override bool Holds() => MathUtils.Distance2D(Transform.Position, targetPos.Value) < arriveDistance.Value;
}
