using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Collects the gifts for the levels that were passed, and shows them. They come into the bag by themselves.</summary>
public class GiftTipPanelService : PanelService<GiftTipPanel>
{
    /// <summary>None before the server has given them; a refusal gives none either.</summary>
    private List<CItem>? m_itemList;

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        GuidanceManager.Ins.OnScreenClosed();
        return true;
    }

    protected override void Listen()
    {
        On(NetEventId.SERVER_CLIENT_REQUEST_GATE_GIFT, OnReciveGateGiftHandler);
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_REQUEST_GATE_GIFT, null);
        On(DisEventDefine.UIEVENT_CLOSE, OnClickCloseHandler);
        On(BaseIPanel.PANELEVENT_SHOW, OnShowPanelHandler);
    }

    private static void OnClickCloseHandler(VarStore varStore) => API.UIService.Close<GiftTipPanelService>();

    private void OnShowPanelHandler(VarStore varStore) => SetItemInfos();

    private void OnReciveGateGiftHandler(VarStore varStore)
    {
        m_itemList = [];
        for (int left = varStore.GetInt(); left > 0; left--)
        {
            CItem item = new();
            item.ReadMiniStore(varStore);
            m_itemList.Add(item);
        }
        SetItemInfos();
    }

    /// <summary>The answer and the panel come in any order; the later one finds the other.</summary>
    private void SetItemInfos()
    {
        if (m_panel is { started: true } panel && m_itemList is not null)
        {
            panel.SetItemInfos(m_itemList);
        }
    }
}
