namespace GameLogic.Client;

/// <summary>
/// Teaches the player what to do with the first item of some kinds, once it is in his bag. That needs a town or a fight which
/// goes on: what is due earlier waits for it.
/// </summary>
public class GuidanceManager : Singler<GuidanceManager>, ISingler
{
    /// <summary>Picked up, but not in the bag yet.</summary>
    private readonly List<string> m_items = [];

    private bool m_isOpen;

    public virtual void OnInit()
    {
    }

    /// <summary>The town or a fight goes on from now on.</summary>
    public void Open()
    {
        m_isOpen = true;
        if (API.DataService.bagData is { } bag)
        {
            foreach (CItem item in bag.GetItems())
            {
                CheckItem(item);
            }
        }
    }

    /// <summary>From now on nothing is taught.</summary>
    public void Close() => m_isOpen = false;

    /// <summary>Notes an item that was picked up. The next level waits until it is in the bag.</summary>
    public void CheckPickItem(DropItem item)
    {
        if (TryGetGuide(item.itemId, out GuidanceType type) && !IsDone(type) && !m_items.Contains(item.itemId))
        {
            m_items.Add(item.itemId);
        }
    }

    /// <summary>Looks whether an item in the bag is one that has to be explained.</summary>
    public void CheckAddBag(CItem item)
    {
        CheckItem(item);
        m_items.Remove(item.itemId);
    }

    public void CheckGuide(GuidanceType type)
    {
        if (m_isOpen && !IsDone(type))
        {
            ShowGuide((int)type);
        }
    }

    public void ShowGuide(int guideId) => LogUtils.Log("GuidanceManager::ShowGuide guideId = ", StringUtils.ToStringNonAlloc(guideId));

    /// <summary>The player has seen the guide to its end.</summary>
    public void EndGuide(int guideId) => API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_REFRESH_GUIDE, VarStore.CreateVarStore().AddInt(guideId));

    /// <summary>Whether a guide is about to come.</summary>
    public bool Check() => m_items.Count > 0;

    /// <summary>Forgets what was picked up. Items that the server has refused never come into the bag.</summary>
    public void Clear() => m_items.Clear();

    private void CheckItem(CItem item)
    {
        if (TryGetGuide(item.itemId, out GuidanceType type))
        {
            CheckGuide(type);
        }
    }

    private static bool IsDone(GuidanceType type)
    {
        Player? player = UnitManager.Ins.player;
        return player == null || player.unitProp is not PlayerProp prop || GuidanceUtils.GetGuidance(prop.guidanceId, type);
    }

    private static bool TryGetGuide(string itemId, out GuidanceType type)
    {
        GameConfig config = API.Config!;
        type = itemId == config.guideSkill ? GuidanceType.UseSkill
            : itemId == config.guideEquip ? GuidanceType.WearEquip
            : itemId == config.guideAst ? GuidanceType.UseAssistSkill
            : GuidanceType.CreateRole;
        return type != GuidanceType.CreateRole;
    }
}
