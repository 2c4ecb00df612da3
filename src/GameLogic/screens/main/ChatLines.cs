namespace GameLogic.Screens;

/// <summary>What the two chat lists, on the chat screen and on the main screen, have in common.</summary>
internal static class ChatLines
{
    /// <summary>Fills a list anew. True when its end was in view, so that the caller should scroll to the new end; otherwise what is in view stays there.</summary>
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
