namespace GameLogic.Screens;

/// <summary>Requests a piece of equipment that a chat line links to, at most once in three seconds. <see cref="ChatDataService"/> shows the answer.</summary>
internal sealed class EquipQuestion
{
    private const float SECONDS = 3f;

    private CoolTime? m_coolTime;

    /// <summary>The owner and the equipment that a link names, as int64 each; null when it names only one.</summary>
    public static VarStore? ReadLink(string link)
    {
        string[] ids = link.Split(',', StringSplitOptions.RemoveEmptyEntries);
        return ids.Length < 2 ? null : VarStore.CreateVarStore().AddInt64(StringUtils.LongParse(ids[0], 0)).AddInt64(StringUtils.LongParse(ids[1], 0));
    }

    /// <param name="varStore">int64 owner, int64 equipment.</param>
    public void Ask(VarStore varStore)
    {
        if (m_coolTime is { isRuning: true })
        {
            API.CommonUI.ShowFailedUIText("MainPanelService_CoolTime");
            return;
        }
        m_coolTime ??= ObjectPoolEx<CoolTime>.Get();
        m_coolTime.coolTime = SECONDS;
        m_coolTime.Start();
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_GET_OTHER_EQUIP_INFO, VarStore.CreateVarStore().AddInt64(varStore.GetInt64()).AddInt64(varStore.GetInt64()));
    }

    /// <summary>The next question need not wait.</summary>
    public void Reset()
    {
        if (m_coolTime is not null)
        {
            ObjectPoolEx<CoolTime>.Release(m_coolTime);
            m_coolTime = null;
        }
    }
}
