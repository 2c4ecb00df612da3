using GameLogic.Screens;
using GameLogic.Server;

namespace GameLogic.Client;

/// <summary>
/// Teaches the player what to do with the first item of some kinds, once it is in his bag. That needs a town or a fight which
/// goes on: what is due earlier waits for it. Guides and the offline reward wait for each other as well, and guides let dialogues end.
/// </summary>
public class GuidanceManager : Singler<GuidanceManager>, ISingler
{
    /// <summary>Picked up, but not in the bag yet.</summary>
    private readonly List<string> m_items = [];

    /// <summary>Seen to the end, as bits. The game server may not have said so yet.</summary>
    private int m_ended;

    private bool m_isOpen;
    private bool m_isAwardDue;

    private static bool IsGuideOpen => API.UIService.StateRunning<GuidePanelService>();

    /// <summary>A guide closes all screens, so it waits for those that come once and that the player should see to the end.</summary>
    private static bool IsScreenInTheWay => API.UIService.StateRunning<OfflineGiftPanelService>() || API.UIService.StateRunning<DialoguePanelService>();

    public virtual void OnInit()
    {
    }

    /// <summary>The town or a fight goes on from now on.</summary>
    public void Open()
    {
        m_isOpen = true;
        CheckBag();
    }

    /// <summary>From now on nothing is taught.</summary>
    public void Close()
    {
        m_isOpen = m_isAwardDue = false;
        m_ended = 0;
    }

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
        if (m_isOpen && !IsGuideOpen && !IsScreenInTheWay && !IsDone(type))
        {
            ShowGuide((int)type);
        }
    }

    public void ShowGuide(int guideId)
    {
        API.UIService.CloseAllPopService();
        API.UIService.OpenWith<GuidePanelService>(VarStore.CreateVarStore().AddInt(guideId));
    }

    /// <summary>The player has seen the guide to its end.</summary>
    public void EndGuide(int guideId)
    {
        m_ended |= 1 << guideId;
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_REFRESH_GUIDE, VarStore.CreateVarStore().AddInt(guideId));
    }

    /// <summary>Whether a guide is about to come, or is there.</summary>
    public bool Check() => m_items.Count > 0 || IsGuideOpen;

    /// <summary>Shows what was earned while the player was away.</summary>
    public void ShowAward()
    {
        m_isAwardDue = IsGuideOpen;
        if (!m_isAwardDue)
        {
            API.UIService.Open<OfflineGiftPanelService>(null);
        }
    }

    public void OnGuideClosed() => Later(() =>
    {
        if (m_isAwardDue)
        {
            ShowAward();
        }
    });

    /// <summary>The offline reward or a dialogue has closed.</summary>
    public void OnScreenClosed() => Later(() =>
    {
        if (m_isOpen)
        {
            CheckBag();
        }
    });

    /// <summary>Forgets what was picked up. Items that the server has refused never come into the bag.</summary>
    public void Clear() => m_items.Clear();

    /// <summary>Whoever closes a screen may be closing all of them, and the scene too.</summary>
    private static void Later(Action action) => OnceTime.Get().Once(0f, action);

    private void CheckBag()
    {
        if (API.DataService.bagData is { } bag)
        {
            foreach (CItem item in bag.GetItems())
            {
                CheckItem(item);
            }
        }
    }

    private void CheckItem(CItem item)
    {
        // Skills stay in the bag when they are in use. Who has got so far by himself need not be shown the way.
        if (TryGetGuide(item.itemId, out GuidanceType type) && item.locatType != LocatType.Use)
        {
            CheckGuide(type);
        }
    }

    private bool IsDone(GuidanceType type) =>
        UnitManager.Ins.playerProp is not { } prop || GuidanceUtils.GetGuidance(prop.guidanceId | m_ended, type);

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
