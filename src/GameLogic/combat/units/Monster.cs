using GameLogic.Screens;

namespace GameLogic.Combat;

public class Monster : DynamicUnit
{
    /// <summary>Whether a hit has landed that its tree has not answered yet.</summary>
    public bool damageActive { get; set; }

    public override void OnAwake()
    {
        base.OnAwake();
        SceneObject.Layer = GameLayerDefine.LAYER_MONSTER;
    }

    public override void OnPropReduceHpHandler(int type, bool isSkill, int reduceHp, int surplusHp)
    {
        if (isSkill)
        {
            ShowLoss<MonsterBeSkillAttack>(type, reduceHp);
        }
        else
        {
            ShowLoss<MonsterBeAttack>(type, reduceHp);
        }
        base.OnPropReduceHpHandler(type, isSkill, reduceHp, surplusHp);
    }

    public override void OnPropRestoreHpHandler(int restoreHp, int totalHp)
    {
        ShowGain<MonsterBeAttack>(restoreHp);
        base.OnPropRestoreHpHandler(restoreHp, totalHp);
    }
}
