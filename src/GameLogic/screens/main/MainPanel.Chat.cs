namespace GameLogic.Screens;

// The last lines of the chat.
public partial class MainPanel
{
    private SharpLoopVerticalRect? m_loopChatLoopVertical;

    /// <summary>Shows these lines. Whoever has scrolled up stays where he reads.</summary>
    public void SetChatData(List<ChatVo> list)
    {
        SharpLoopVerticalRect chat = m_loopChatLoopVertical!;
        bool isAtEnd = chat.itemTypeEnd == chat.totalCount;
        chat.SetObjectsToFill(list);
        if (isAtEnd)
        {
            chat.MoveToEnd(0);
        }
    }

    private void FindChat()
    {
        m_loopChatLoopVertical = GetChild<SharpLoopVerticalRect>("Root/Bottom/ChatLoopVertical")!;
        m_loopChatLoopVertical.SetCellClass<MainChatCell>();
        m_loopChatLoopVertical.AddEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnCellSelectHandler);
    }

    private void ForgetChat()
    {
        if (m_loopChatLoopVertical != null)
        {
            m_loopChatLoopVertical.RemoveEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnCellSelectHandler);
        }
    }

    private void OnCellSelectHandler(VarStore varStore)
    {
        string[] ids = varStore.GetString().Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (ids.Length >= 2)
        {
            DispatchEvent(SHOW_EQUIP_INFO, VarStore.CreateVarStore().AddInt64(StringUtils.LongParse(ids[0], 0)).AddInt64(StringUtils.LongParse(ids[1], 0)));
        }
    }
}
