namespace GameLogic.Client;

/// <summary>Waits until the monster that was nearest at the start is within reach of a blow or a leap. Without one there is nothing to wait for.</summary>
public class CheckMonster : ConditionTask
{
    private Player m_player = null!;
    private Monster? m_monster;

    protected override void OnAwake() => m_player = GetComponent<Player>()!;

    protected override void OnStart()
    {
        LogUtils.Log(nameof(CheckMonster), "::OnStart Name=> ", SceneObject.Name);
        float distance = float.MaxValue;
        UnitManager.Ins.GetNearstEnemyWithoutBeAttack(Transform, m_player.unitProp.sightValue, out m_monster, ref distance);
    }

    protected override TreeStatus OnUpdate()
    {
        if (m_monster == null)
        {
            return TreeStatus.Success;
        }
        PlayerProp prop = (PlayerProp)m_player.unitProp;
        float distance = MathUtils.Distance2D(Transform.Position, m_monster.Transform.Position);
        if (distance <= prop.attackRangeValue)
        {
            return TreeStatus.Success;
        }
        if (distance > prop.teleportValue)
        {
            return TreeStatus.Running;
        }
        BehaviorUtils.PlayEffect(m_player, "Emove2");
        return TreeStatus.Success;
    }
}
