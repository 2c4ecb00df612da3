using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Asks for the ranking page by page.</summary>
public class RankPanelService : PanelService<RankPanel>
{
    private readonly List<RankVo> m_rankVos = [];

    public override bool Start(VarStore varStore)
    {
        m_rankVos.Clear();
        return base.Start(varStore);
    }

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, OnClickCloseHandler);
        On(BaseIPanel.PANELEVENT_SHOW, OnShowPanelHandler);
        On(RankPanel.REQUEST_PAGE, OnRequestPageHandler);
        On(NetEventId.SERVER_CLIENT_GET_RANK_INFO, OnRecivedGetRankHandler);
    }

    private static void OnClickCloseHandler(VarStore varStore) => API.UIService.Close<RankPanelService>();

    private void OnShowPanelHandler(VarStore varStore) => Ask(0);

    private void OnRequestPageHandler(VarStore varStore)
    {
        int endIndex = varStore.GetInt();
        if (endIndex >= m_rankVos.Count)
        {
            Ask(endIndex);
        }
    }

    /// <summary>Asks for a page; the server counts from 0 and leaves out the end.</summary>
    private static void Ask(int start) =>
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_GET_RANK_INFO, VarStore.CreateVarStore().AddInt(start).AddInt(start + RankPanel.PAGE_NUM));

    private void OnRecivedGetRankHandler(VarStore varStore)
    {
        if (m_panel is not { started: true } panel)
        {
            return;
        }
        for (int left = varStore.GetInt(); left > 0; left--)
        {
            RankVo row = new() { rank = varStore.GetInt(), level = varStore.GetInt(), name = varStore.GetString(), gateLevel = varStore.GetInt() };
            // A page can come twice, as it is asked for whenever one scrolls to its end.
            m_rankVos.RemoveAll(old => old.rank == row.rank && old.name == row.name);
            m_rankVos.Add(row);
        }
        panel.SetRankList(m_rankVos);
    }
}
