/*
 * Takes what the player types and lists what has been said, but neither sends nor stores a line
 * itself: typed lines and tapped links leave as events, and the lines to show come in through
 * SetChatData. The button and the Return key end in the same send method, which starts a timer of
 * three seconds. While it runs, the button is disabled and Return sends nothing. OnStart finds the
 * controls and sets up the timer, so the other methods rely on it having run.
 */
using System.Numerics;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>What all players say to each other, and a field to answer.</summary>
public class ChatPanel() : SharpIPanel("ChatPanel")
{
    /// <summary>The player says something: string the line.</summary>
    public const int CHATPANEL_SEND_EVENT = 10001;

    /// <summary>A piece of equipment in a line was tapped: int64 owner, int64 equipment.</summary>
    public const int CHATPANEL_SHOW_EQUIP_INFO = 10002;

    private const float SECONDS_BETWEEN_LINES = 3f;

    private CButton? m_btnSend;
    private CButton? m_btnClose;
    private CInputField? m_inpInputTxt;
    private SharpLoopVerticalRect? m_loopChatLoopVertical;
    private CText? m_txtEmpty;
    private Vector2 m_listSize;
    private Timer? m_timer;

    public override void OnStart()
    {
        m_btnSend = BindButtonClick("Root/btnSend", OnClickBtnSendHandler);
        m_btnClose = BindButtonClick("Root/btnClose", OnClickClose);
        m_inpInputTxt = GetChild<CInputField>("Root/inputTxt");
        m_inpInputTxt!.Submitted.Add(OnSubmitHandler);
        m_txtEmpty = GetChild<CText>("Root/Bag/Empty");
        m_loopChatLoopVertical = GetChild<SharpLoopVerticalRect>("Root/Bag/ChatLoopVertical");
        // Kept from the layout because SetChatData shortens the list and needs the full height to
        // go back to.
        m_listSize = ((RectTransform)m_loopChatLoopVertical!.Transform).Size;
        m_loopChatLoopVertical.AddEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnCellSelectHandler);
        m_loopChatLoopVertical.SetCellClass<ChatCell>();
        m_timer = Timer.Get();
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_START, OnTimerStartHandler);
        m_timer.AddEventListener(BaseTimer.TIMER_EVENT_COMPLETE, OnTimerCompleteHandler);
        m_timer.Init(SECONDS_BETWEEN_LINES, 1);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        m_inpInputTxt!.ActivateInputField();
    }

    public override void OnDestroy()
    {
        if (m_timer is not null)
        {
            // The timer came from Timer.Get and is given back once; clearing the field keeps a
            // second call from releasing it again.
            Timer.Release(m_timer);
            m_timer = null;
        }
        if (m_inpInputTxt != null)
        {
            m_inpInputTxt.Submitted.Remove(OnSubmitHandler);
        }
        UnBindButtonClick(m_btnSend, OnClickBtnSendHandler);
        UnBindButtonClick(m_btnClose, OnClickClose);
        if (m_loopChatLoopVertical != null)
        {
            m_loopChatLoopVertical.RemoveEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnCellSelectHandler);
        }
        base.OnDestroy();
    }

    /// <summary>Shows these lines. Whoever has scrolled up stays where he reads.</summary>
    public void SetChatData(List<ChatVo> list)
    {
        UGUIUtility.SetActive(m_txtEmpty, list.Count == 0);
        SharpLoopVerticalRect chat = m_loopChatLoopVertical!;
        if (!ChatLines.Take(chat, list))
        {
            return;
        }
        RectTransform place = (RectTransform)chat.Transform;
        // An earlier call may have shortened the list, so it gets its full height back before it
        // scrolls, and the test below decides afresh.
        place.Size = m_listSize;
        chat.MoveToEnd(0);
        // A few lines stand right above the field, too.
        if (chat.itemTypeStart == 0 && chat.Content!.Size.Y < m_listSize.Y)
        {
            // Only the height changes: with a full height of 600 and lines that take 200, the list
            // becomes 200 high; from 600 on it keeps its full size.
            place.Size = m_listSize with { Y = chat.Content.Size.Y };
        }
    }

    private void OnClickBtnSendHandler()
    {
        // Done before the text is checked, so the player can go on typing whether or not a line
        // goes out.
        m_inpInputTxt!.ActivateInputField();
        string text = m_inpInputTxt.text;
        if (text.Length == 0)
        {
            API.CommonUI.ShowFailedUIText("ChatPanel_IsNull");
            return;
        }
        DispatchEvent(CHATPANEL_SEND_EVENT, VarStore.CreateVarStore().AddString(text));
        m_inpInputTxt.text = "";
        // Reached only when a line was dispatched, so an empty field costs no wait. The timer's
        // start event then disables the button.
        m_timer!.ResetTime();
        m_timer.Start();
    }

    /// <summary>Return sends the line as well. What cannot go yet stays in the field.</summary>
    private void OnSubmitHandler(string text)
    {
        // Return does not pass through the button, so disabling that would not hold it back; the
        // timer itself is asked.
        if (m_timer!.runing)
        {
            m_inpInputTxt!.ActivateInputField();
        }
        else
        {
            OnClickBtnSendHandler();
        }
    }

    private void OnTimerStartHandler(VarStore varStore) => m_btnSend!.Interactable = false;

    private void OnTimerCompleteHandler(VarStore varStore) => m_btnSend!.Interactable = true;

    private void OnCellSelectHandler(VarStore varStore)
    {
        // A tap on a line without an equipment link gives null here and does nothing.
        if (EquipQuestion.ReadLink(varStore.GetString()) is { } equip)
        {
            DispatchEvent(CHATPANEL_SHOW_EQUIP_INFO, equip);
        }
    }

    private void OnClickClose() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
}
