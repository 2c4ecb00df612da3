using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>What both lists of the chat do when a line has come.</summary>
internal static class ChatLines
{
    /// <summary>Gives a list its lines anew. True when it has shown the last one and should follow; otherwise all that is in view stays.</summary>
    public static bool Take(LoopScrollRect chat, List<ChatVo> lines)
    {
        if (chat.itemTypeEnd == chat.totalCount)
        {
            chat.SetObjectsToFill(lines);
            return true;
        }
        // The oldest lines go, so what is in view has another place in the list now.
        int start = lines.IndexOf((ChatVo)chat.ObjectData![chat.itemTypeStart]!), rows = chat.itemTypeEnd - chat.itemTypeStart;
        chat.SetObjectsToFill(lines);
        if (start < 0)
        {
            chat.RefreshCells();
        }
        else
        {
            chat.SetBeginItemIndex(start);
            chat.SetEndItemIndex(start + rows);
        }
        return false;
    }
}
