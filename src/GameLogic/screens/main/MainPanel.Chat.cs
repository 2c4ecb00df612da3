using System.Numerics;

namespace GameLogic.Screens;

// The last lines of the chat.
public partial class MainPanel
{
    private SharpLoopVerticalRect? m_loopChatLoopVertical;
    private Vector2 m_chatSize;

    /// <summary>Shows these lines. Whoever has scrolled up stays where he reads.</summary>
    public void SetChatData(List<ChatVo> list)
    {
        SharpLoopVerticalRect chat = m_loopChatLoopVertical!;
        if (ChatLines.Take(chat, list))
        {
            ShowLastLines(chat);
        }
    }

    /// <summary>Makes the list as high as the last lines that fit as a whole, so that they stand right above the menu and none is cut.</summary>
    private void ShowLastLines(SharpLoopVerticalRect chat)
    {
        RectTransform place = (RectTransform)chat.Transform, lines = chat.Content!;
        place.Size = m_chatSize;
        chat.MoveToEnd(0);
        float height = 0f;
        for (int i = lines.ChildCount - 1; i >= 0 && height + HeightOf(i) <= m_chatSize.Y; i--)
        {
            height += HeightOf(i);
        }
        place.Size = m_chatSize with { Y = height > 0f ? height : m_chatSize.Y };
        chat.MoveToEnd(0);

        float HeightOf(int line) => ((RectTransform)lines.GetChild(line)).Size.Y;
    }

    private void FindChat()
    {
        m_loopChatLoopVertical = GetChild<SharpLoopVerticalRect>("Root/Bottom/ChatLoopVertical")!;
        m_chatSize = ((RectTransform)m_loopChatLoopVertical.Transform).Size;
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
        if (EquipQuestion.ReadLink(varStore.GetString()) is { } equip)
        {
            DispatchEvent(SHOW_EQUIP_INFO, equip);
        }
    }
}
