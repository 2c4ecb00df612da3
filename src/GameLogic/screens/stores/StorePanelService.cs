using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>What both shops do before they sell something: look for room and gold, and ask.</summary>
public abstract class StorePanelService<T> : PanelService<T> where T : SharpIPanel, new()
{
    private const int GOLD_MISSING = 200000132;
    private const int BAG_FULL = 200000133;

    /// <summary>The offer about which the player is being asked: hasty taps must not ask, and sell, twice.</summary>
    private object? m_asked;

    public override bool Stop()
    {
        m_asked = null;
        return base.Stop();
    }

    protected void Ask(object offer, int count, int price, string name, NetEventId request, int id)
    {
        if (ReferenceEquals(m_asked, offer))
        {
            return;
        }
        if ((API.DataService.bagData?.GetItems().Count ?? 0) + count > API.Config!.bagItemMax)
        {
            API.CommonUI.ShowSystemError(BAG_FULL);
            return;
        }
        if (UnitManager.Ins.playerProp is not { } hero || hero.gold < price)
        {
            API.CommonUI.ShowSystemError(GOLD_MISSING);
            return;
        }
        m_asked = offer;
        string question = API.Text.GetUIString("EquipStorePanel_Sure", [StringUtils.ToStringNonAlloc(price), name]);
        API.CommonUI.ShowMsgBox(question, (int)PopWindowType.Both, _ =>
        {
            m_asked = null;
            API.NetEvent.SendAsync(request, VarStore.CreateVarStore().AddInt(id));
        }, cancelCall: _ => m_asked = null);
    }
}
