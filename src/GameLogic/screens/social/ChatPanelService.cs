/*
 * Stands between the chat panel, the server and the stored lines. What the player writes goes to
 * the server and is not added to the list here; the list is handed over whole from the chat data
 * when the panel is shown and at each CHAT_INFO event. Taps on equipment go to m_equipQuestion,
 * which is reset only when the base class has agreed to stop.
 */
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Shows what is said, and says what the player writes.</summary>
public class ChatPanelService : PanelService<ChatPanel>
{
    private readonly EquipQuestion m_equipQuestion = new();

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        m_equipQuestion.Reset();
        return true;
    }

    protected override void Listen()
    {
        On(DisEventDefine.UIEVENT_CLOSE, OnClickCloseHandler);
        On(ChatPanel.CHATPANEL_SEND_EVENT, OnClickSendHandler);
        On(BaseIPanel.PANELEVENT_SHOW, OnShowPanelHandler);
        On(ChatPanel.CHATPANEL_SHOW_EQUIP_INFO, OnShowOtherEquipHandler);
        On(GameEventId.CHAT_INFO, OnRecivedChatInfoHandler);
    }

    private static void OnClickCloseHandler(VarStore varStore) => API.UIService.Close<ChatPanelService>();

    /// <summary>What players write goes through the filter, unlike what the game writes for them.</summary>
    private static void OnClickSendHandler(VarStore varStore) =>
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CHAT_INFO, VarStore.CreateVarStore().AddString(varStore.GetString()).AddBool(true));

    private void OnShowPanelHandler(VarStore varStore) => ShowLines();

    private void OnRecivedChatInfoHandler(VarStore varStore) => ShowLines();

    private void OnShowOtherEquipHandler(VarStore varStore) => m_equipQuestion.Ask(varStore);

    private void ShowLines()
    {
        // News can come before the panel has started or without chat data. Nothing is drawn then,
        // and a later show or chat event tries again.
        if (m_panel is { started: true } panel && API.DataService.chatData is { } chat)
        {
            panel.SetChatData(chat.chatPanelVos);
        }
    }
}
