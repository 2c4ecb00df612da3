namespace GameLogic.Screens;

/// <summary>What a monster has lost by a skill.</summary>
public class MonsterBeSkillAttack() : BaseHitHead("MonsterBeSkillAttack")
{
    public override void Destroy() => ObjectPoolEx<MonsterBeSkillAttack>.Release(this);
}
