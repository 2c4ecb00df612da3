namespace GameLogic.Client;

/// <summary>What the player has earned while he was away. It is in his bag already; here it is only to be shown.</summary>
public class OfflineAwardDataService : PlayerDataService
{
    /// <summary>How many seconds he was away.</summary>
    public long offlineTime { get; set; }

    public int gold { get; set; }

    public int exp { get; set; }

    /// <summary>The items of this reward, and of those before it that the player has not seen either.</summary>
    public List<CItem> itemInfos { get; set; } = [];

    /// <summary>Whether a reward has come since the login.</summary>
    public bool hasAward { get; set; }

    /// <summary>Whether the player has seen the reward.</summary>
    public bool isSeen { get; set; }

    protected override void Listen() => On(NetEventId.SERVER_CLIENT_OFFLINE_AWARD, OnRecivedOfflineHandler);

    protected override void Clear()
    {
        hasAward = isSeen = false;
        offlineTime = exp = gold = 0;
        itemInfos.Clear();
    }

    private void OnRecivedOfflineHandler(VarStore varStore)
    {
        if (isSeen)
        {
            // The old list may still be on the screen.
            itemInfos = [];
            isSeen = false;
        }
        hasAward = true;
        offlineTime = varStore.GetInt64();
        gold = varStore.GetInt();
        exp = varStore.GetInt();
        for (int left = varStore.GetInt(); left > 0; left--)
        {
            CItem item = new();
            item.ReadMiniStore(varStore);
            itemInfos.Add(item);
        }
        API.GameEvent.Send(GameEventId.OFFLINE_AWARD, null);
    }
}
