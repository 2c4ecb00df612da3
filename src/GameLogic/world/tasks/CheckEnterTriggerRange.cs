namespace GameLogic.Client;

/// <summary>Tells when the hero comes near the object and when he leaves it. Never ends by itself.</summary>
public class CheckEnterTriggerRange : ConditionTask
{
    private Player? m_player;
    private bool m_enter;

    public SharedFloat distance { get; set; } = new();

    public SharedTriggerId triggerId { get; set; } = new();

    protected override void OnStart() => m_enter = false;

    protected override TreeStatus OnUpdate()
    {
        if (m_player == null)
        {
            m_player = UnitManager.Ins.player;
            return TreeStatus.Running;
        }
        bool isNear = MathUtils.Distance2D(m_player.Transform.Position, Transform.Position) < distance.Value;
        if (isNear != m_enter)
        {
            m_enter = isNear;
            TriggerManager.Ins.Trigger((int)triggerId.Value, isNear ? 1 : 0, SceneObject);
        }
        return TreeStatus.Running;
    }
}
