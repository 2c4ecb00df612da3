using System.Numerics;

namespace GameLogic.Client;

/// <summary>Lets the unit run after somebody until it can strike him. Fails when he is gone or it cannot walk now.</summary>
public class SeekUnit : SeekBase
{
    private float m_reach;

    public SharedUnit sharedTargetUnit { get; set; } = new();

    protected override Vector3 Target()
    {
        DynamicUnit? target = sharedTargetUnit.living;
        return target == null ? Transform.Position : target.Transform.Position;
    }

    protected override bool HasArrived() => !Agent.PathPending && Agent.RemainingDistance <= m_reach;

    protected override void OnStart()
    {
        base.OnStart();
        DynamicUnit? target = sharedTargetUnit.living;
        m_reach = m_dynamicUnit.unitProp.attackRangeValue + (target == null ? 0f : target.radius);
    }

    protected override TreeStatus OnUpdate() => m_dynamicUnit.isCanMove && sharedTargetUnit.living != null ? base.OnUpdate() : TreeStatus.Failure;
}
