namespace GameLogic.Screens;

/// <summary>Makes the button beside it pale while the hero cannot pay the price.</summary>
public class PriceFade : GoldWatcher
{
    private long m_price;

    public void SetPrice(long price)
    {
        m_price = price;
        Show(UnitManager.Ins.playerProp?.gold ?? 0);
    }

    protected override void Show(long gold) => ControlFade.SetUseful(GetComponent<CanvasGroup>(), gold >= m_price);
}
