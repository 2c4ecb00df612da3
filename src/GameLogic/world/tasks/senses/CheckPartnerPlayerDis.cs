namespace GameLogic.Client;

/// <summary>Whether the hero has gone too far away from a partner who has no monster to fight.</summary>
public class CheckPartnerPlayerDis : UnitCondition<DynamicUnit>
{
    private DynamicUnit? m_attackTarget;

    public float checkDistance { get; set; }

    /// <summary>The monster that the partner fights, if any; afterwards the hero, or nobody.</summary>
    public SharedUnit targetObject { get; set; } = new();

    protected override void OnStart() => m_attackTarget = targetObject.living as Monster;

    protected override bool Holds()
    {
        Player? hero = UnitManager.Ins.player;
        if (hero == null || (m_attackTarget != null && !m_attackTarget.isDead))
        {
            return false;
        }
        bool isFar = MathUtils.Distance2D(Transform.Position, hero.Transform.Position) > checkDistance;
        targetObject.Value = isFar ? hero : null;
        return isFar;
    }

    protected override void OnEnd() => m_attackTarget = null;
}
