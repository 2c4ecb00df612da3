namespace GameLogic.Client;

/// <summary>The tree's own unit casts.</summary>
public class MonsterSkillAttack : SkillAttackBase
{
    private DynamicUnit? m_dynamicUnit;

    protected override DynamicUnit? caster => m_dynamicUnit;

    protected override void OnAwake() => m_dynamicUnit = GetComponent<DynamicUnit>();
}
