namespace GameLogic.Client;

/// <summary>The last lines of the chat, the newest last: a list for the chat screen and one for the main screen.</summary>
public class ChatDataService : PlayerDataService
{
    public List<ChatVo> chatPanelVos { get; set; } = new(GameDefine.CHAT_MAX_LENG);

    public List<ChatVo> chatMainVos { get; set; } = new(GameDefine.MAIN_CHAT_MAX_LENG);

    protected override void Listen()
    {
        On(NetEventId.SERVER_CLIENT_CHAT_INFO, OnRecivedChatInfoHandler);
        On(NetEventId.SERVER_CLIENT_GET_OTHER_EQUIP_INFO, API.Tip.ShowOtherEquipTip);
    }

    protected override void Clear()
    {
        chatPanelVos.Clear();
        chatMainVos.Clear();
    }

    private void OnRecivedChatInfoHandler(VarStore varStore)
    {
        ChatVo line = new();
        line.ReadStore(varStore);
        Add(chatPanelVos, line);
        Add(chatMainVos, line);
        // One event for all lines of this frame.
        API.Next.Next(OnNextFrameHandler, null);
    }

    private void OnNextFrameHandler(VarStore varStore) => API.GameEvent.Send(GameEventId.CHAT_INFO, null);

    private static void Add(List<ChatVo> lines, ChatVo line)
    {
        if (lines.Count >= GameDefine.CHAT_MAX_LENG)
        {
            lines.RemoveAt(0);
        }
        lines.Add(line);
    }
}
