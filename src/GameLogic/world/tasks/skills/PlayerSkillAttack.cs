namespace GameLogic.Client;

public class PlayerSkillAttack : SkillAttackBase
{
    private Player? m_player;

    protected override DynamicUnit? caster => m_player;

    protected override void OnAwake() => m_player = UnitManager.Ins.player;
}
