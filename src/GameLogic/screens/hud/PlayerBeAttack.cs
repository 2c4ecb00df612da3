namespace GameLogic.Screens;

/// <summary>What the hero or a partner has lost.</summary>
public class PlayerBeAttack : BaseLoadHead
{
    /// <param name="atkType">One of <see cref="AtkType"/>.</param>
    public void Load(int atkType, string content, Transform? headTrans) => Load("PlayerBeAttack", atkType, content, Follow(headTrans));

    public override void Destroy() => ObjectPoolEx<PlayerBeAttack>.Release(this);
}
