namespace GameLogic.Client;

/// <summary>A line of the chat.</summary>
public class ChatVo
{
    /// <summary>The id of who has written it.</summary>
    public string sendUid { get; set; } = "";

    /// <summary>The id of his portrait.</summary>
    public string photo { get; set; } = "";

    public string name { get; set; } = "";

    public string content { get; set; } = "";

    public long time { get; set; }

    /// <summary>Whether the player has written it himself.</summary>
    public bool self { get; set; }

    public void ReadStore(VarStore varStore)
    {
        sendUid = varStore.GetString();
        photo = varStore.GetString();
        name = varStore.GetString();
        content = varStore.GetString();
        time = varStore.GetInt64();
        Player? player = UnitManager.Ins.player;
        self = player != null && player.unitId == sendUid;
    }
}
