/*
 * Lists the mails and turns taps into events, leaving it to the listener to talk to the server.
 * Data comes in through SetMailList, which sorts the given list in place, decides which of the two
 * buttons for all mails is useful, and refills the rows. OnStart must have run before that, as it
 * finds the list and gives it its cell class.
 */
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>The player's mails, those that he has not read first.</summary>
public class MailPanel() : SharpIPanel("MailPanel")
{
    /// <summary>The player wants to read a mail: int64 its number.</summary>
    public const int MAILPANEL_SHOW_DETAILS = 1000;

    public const int MAILPANEL_GET_ALL_ITEM = 1001;
    public const int MAILPANEL_DEL_ALL_ITEM = 1002;

    private CButton? m_btnGetAll;
    private CButton? m_btnDelAll;
    private CButton? m_btnMask;
    private CButton? m_btnClose;
    private SharpLoopScrollRect? m_loopScrollRect;
    private RectTransform? m_recTransTitle;
    private CText? m_txtEmpty;

    public override void OnStart()
    {
        m_btnGetAll = BindButtonClick("Root/background/btnGetAll", OnClickGetAll);
        m_btnDelAll = BindButtonClick("Root/background/btnDelAll", OnClickDelAll);
        m_loopScrollRect = GetChild<SharpLoopScrollRect>("Root/background/LoopScrollRect");
        m_loopScrollRect!.AddEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnCellSelectHandler);
        m_loopScrollRect.SetCellClass<MailCell>();
        m_recTransTitle = GetChild<RectTransform>("Root/background/Title");
        m_txtEmpty = GetChild<CText>("Root/background/Empty");
        m_btnMask = BindButtonClick("btnMask", OnClickClose);
        m_btnClose = BindButtonClick("Root/background/Title/btnClose", OnClickClose);
        base.OnStart();
    }

    public override void OnDestroy()
    {
        UnBindButtonClick(m_btnGetAll, OnClickGetAll);
        UnBindButtonClick(m_btnDelAll, OnClickDelAll);
        UnBindButtonClick(m_btnMask, OnClickClose);
        UnBindButtonClick(m_btnClose, OnClickClose);
        if (m_loopScrollRect != null)
        {
            // The list is null if the panel goes before OnStart has found it.
            m_loopScrollRect.RemoveEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnCellSelectHandler);
        }
        base.OnDestroy();
    }

    /// <summary>Sorts the list itself and shows it; the player stays where he has scrolled to.</summary>
    public void SetMailList(List<MailVo> mails)
    {
        // The newest stay longest, and no mail moves unless one was read: List.Sort would shuffle the others.
        MailVo[] sorted = [.. mails.Order(Comparer<MailVo>.Create(OnSortCompare)).ThenByDescending(static mail => mail.endTime)];
        // The caller's list is refilled rather than replaced, so its owner has the new order too.
        // The sorted copy must be complete before this line: the query runs lazily and would
        // otherwise read a list already emptied.
        mails.Clear();
        mails.AddRange(sorted);
        UGUIUtility.SetActive(m_txtEmpty, mails.Count == 0);
        bool hasGifts = mails.Exists(static mail => mail.hasGift);
        ControlFade.SetUseful(GetChild<CanvasGroup>("Root/background/btnGetAll"), hasGifts);
        // The two buttons are never useful together. Three mails, one with a gift: only taking all
        // is. Three without gifts: only deleting all is. No mails: neither.
        ControlFade.SetUseful(GetChild<CanvasGroup>("Root/background/btnDelAll"), mails.Count > 0 && !hasGifts);
        m_loopScrollRect!.SetObjectsToFill(mails);
        m_loopScrollRect.RefreshCells(false);
    }

    /// <summary>
    /// False comes before true, so unread mails go first. Two mails with the same mark give 0,
    /// which leaves the choice to the later endTime.
    /// </summary>
    private static int OnSortCompare(MailVo x, MailVo y) => x.markRead.CompareTo(y.markRead);

    /// <summary>
    /// The cell's record already holds the mail's number as the event promises it, so a clone goes
    /// out without being read here.
    /// </summary>
    private void OnCellSelectHandler(VarStore varStore) => DispatchEvent(MAILPANEL_SHOW_DETAILS, varStore.Clone());

    private void OnClickGetAll() => DispatchEvent(MAILPANEL_GET_ALL_ITEM, null);

    private void OnClickDelAll() => DispatchEvent(MAILPANEL_DEL_ALL_ITEM, null);

    private void OnClickClose() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
}
