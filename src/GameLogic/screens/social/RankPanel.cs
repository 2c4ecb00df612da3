using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Who has come how far. More rows are asked for whenever the player comes to the last one.</summary>
public class RankPanel() : SharpIPanel("RankPanel")
{
    /// <summary>The last row has come into view: int how many there are above it, itself included.</summary>
    public const int REQUEST_PAGE = 1000;

    /// <summary>How many rows are asked for at once.</summary>
    public const int PAGE_NUM = 20;

    private CButton? m_btnClose;
    private SharpLoopVerticalRect? m_loopVertical;
    private CText? m_txtEmpty;
    private RectTransform? m_columns;

    public override void OnStart()
    {
        m_btnClose = BindButtonClick("Root/btnClose", OnClickClose);
        m_txtEmpty = GetChild<CText>("Root/Empty");
        m_columns = GetChild<RectTransform>("Root/Columns");
        // Nobody knows yet whether there are rows.
        UGUIUtility.SetActive(m_txtEmpty, false);
        UGUIUtility.SetActive(m_columns, false);
        m_loopVertical = GetChild<SharpLoopVerticalRect>("Root/LoopVertical");
        m_loopVertical!.AddEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnCellSelectHandler);
        m_loopVertical.SetCellClass<RankCell>();
        m_loopVertical.SetPageItemNum(PAGE_NUM);
        m_loopVertical.SetNewEndDelegate(OnRequestPageHandler);
        base.OnStart();
    }

    public override void OnDestroy()
    {
        if (m_loopVertical != null)
        {
            m_loopVertical.RemoveEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnCellSelectHandler);
        }
        UnBindButtonClick(m_btnClose, OnClickClose);
        base.OnDestroy();
    }

    /// <summary>Sorts the list itself and shows it; the player stays where he has scrolled to.</summary>
    public void SetRankList(List<RankVo> ranks)
    {
        ranks.Sort(static (x, y) => x.rank.CompareTo(y.rank));
        UGUIUtility.SetActive(m_txtEmpty, ranks.Count == 0);
        UGUIUtility.SetActive(m_columns, ranks.Count > 0);
        m_loopVertical!.SetObjectsToFill(ranks);
        m_loopVertical.RefreshCells(false);
    }

    private void OnRequestPageHandler(int endIndex) => DispatchEvent(REQUEST_PAGE, VarStore.CreateVarStore().AddInt(endIndex));

    private void OnCellSelectHandler(VarStore varStore) => LogUtils.Error("OnCellSelectHandler(VarStore varStore)");

    private void OnClickClose() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
}
