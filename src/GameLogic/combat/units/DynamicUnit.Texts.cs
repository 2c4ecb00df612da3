using GameLogic.Screens;

namespace GameLogic.Combat;

// What floats up from a unit when something happens to it.
public partial class DynamicUnit
{
    protected void ShowLoss<T>(int type, int reduceHp) where T : BaseHitHead, new()
    {
        bool isMissed = type == (int)AtkType.Miss;
        Transform? place = GetModelSlot(Slot.HUD);
        if ((isMissed || reduceHp > 0) && place != null)
        {
            T head = ObjectPoolEx<T>.Get();
            head.Load(type, isMissed ? API.Text.GetUIString("AtkType_Evade") : StringUtils.ToStringNonAlloc(reduceHp), place);
            HUDManager.Ins.AddQueue(unitId, head);
        }
    }

    /// <typeparam name="TLoss">How a gain below zero is shown.</typeparam>
    protected void ShowGain<TLoss>(int restoreHp) where TLoss : BaseHitHead, new()
    {
        if (restoreHp > 0)
        {
            ShowText<PlayerRestoreHp>("+" + StringUtils.ToStringNonAlloc(restoreHp));
        }
        else
        {
            ShowLoss<TLoss>((int)AtkType.None, -restoreHp);
        }
    }

    /// <summary>Figures without a place for it show no text.</summary>
    public void ShowText<T>(string content) where T : PlayerRestoreHp, new()
    {
        Transform? place = GetModelSlot(Slot.HUD);
        if (place != null)
        {
            T head = ObjectPoolEx<T>.Get();
            head.Load(content, place);
            HUDManager.Ins.AddQueue(unitId, head);
        }
    }
}
