namespace GameLogic.Screens;

/// <summary>What a monster has lost by a plain blow.</summary>
public class MonsterBeAttack() : BaseHitHead("MonsterBeAttack")
{
    public override void Destroy() => ObjectPoolEx<MonsterBeAttack>.Release(this);
}
