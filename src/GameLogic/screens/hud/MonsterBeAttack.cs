namespace GameLogic.Screens;

/// <summary>What a monster has lost by a plain blow.</summary>
public class MonsterBeAttack : BaseLoadHead
{
    /// <param name="atkType">One of <see cref="AtkType"/>.</param>
    public void Load(int atkType, string content, Transform? headTrans) => Load("MonsterBeAttack", atkType, content, Follow(headTrans));

    public override void Destroy() => ObjectPoolEx<MonsterBeAttack>.Release(this);
}
