namespace GameLogic.Screens;

/// <summary>What a monster has lost by a skill.</summary>
public class MonsterBeSkillAttack : BaseLoadHead
{
    /// <param name="atkType">One of <see cref="AtkType"/>.</param>
    public void Load(int atkType, string content, Transform? headTrans) => Load("MonsterBeSkillAttack", atkType, content, Follow(headTrans));

    public override void Destroy() => ObjectPoolEx<MonsterBeSkillAttack>.Release(this);
}
