namespace GameLogic.Client;

/// <summary>The hero casts.</summary>
public class PlayerSkillAttack : SkillAttackBase
{
    private Player? m_player;

    protected override DynamicUnit? caster => m_player;

    protected override void OnAwake() => m_player = UnitManager.Ins.player;
}
