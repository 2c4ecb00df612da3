namespace GameLogic.Screens;

/// <summary>What the hero or a partner has lost.</summary>
public class PlayerBeAttack() : BaseHitHead("PlayerBeAttack")
{
    public override void Destroy() => ObjectPoolEx<PlayerBeAttack>.Release(this);
}
