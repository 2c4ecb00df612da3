using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>What both shops do before they sell something: look for room and gold, and ask.</summary>
public abstract class StorePanelService<T> : PanelService<T> where T : SharpIPanel, new()
{
    [RowOf(typeof(SoundInfo))] private const int COIN_SOUND = 10007;

    private readonly Question m_question = new();

    public override bool Stop()
    {
        m_question.Drop();
        return base.Stop();
    }

    protected void Ask(object offer, int count, int price, string name, NetEventId request, int id)
    {
        if ((API.DataService.bagData?.takenPlaces ?? 0) + count > API.Config!.bagItemMax)
        {
            API.CommonUI.ShowSystemError(ErrorCode.ERR_BagFull);
            return;
        }
        if (UnitManager.Ins.playerProp is not { } hero || hero.gold < price)
        {
            API.CommonUI.ShowSystemError(ErrorCode.ERR_TooExpensive);
            return;
        }
        string question = API.Text.GetUIString("EquipStorePanel_Sure", [StringUtils.ToStringNonAlloc(price), name]);
        m_question.Ask(offer, question, () =>
        {
            API.Sound.PlayOneShot(COIN_SOUND);
            API.NetEvent.SendAsync(request, VarStore.CreateVarStore().AddInt(id));
        });
    }
}
