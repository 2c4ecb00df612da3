/*
 * Floats a partner's health changes over the figure before the base handlers store the new health
 * and raise the event.
 */
using GameLogic.Screens;

namespace GameLogic.Combat;

/// <summary>Somebody whom the hero has called to his side for a while.</summary>
public class Partner : Frendly
{
    public int partnerId { get; set; }

    public override void OnAwake()
    {
        base.OnAwake();
        partnerId = 1;
        SceneObject.Layer = GameLayerDefine.LAYER_PARTNER;
    }

    public override void OnPropReduceHpHandler(int type, bool isSkill, int reduceHp, int surplusHp)
    {
        ShowLoss<PlayerBeAttack>(type, reduceHp);
        base.OnPropReduceHpHandler(type, isSkill, reduceHp, surplusHp);
    }

    public override void OnPropRestoreHpHandler(int restoreHp, int totalHp)
    {
        // Zero shows no text, and -5 is shown as a loss of 5.
        ShowGain<MonsterBeAttack>(restoreHp);
        base.OnPropRestoreHpHandler(restoreHp, totalHp);
    }
}
