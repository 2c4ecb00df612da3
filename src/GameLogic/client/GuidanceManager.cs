using GameLogic.Lua;
using GameLogic.Screens;
using GameLogic.Server;

namespace GameLogic.Client;

/// <summary>
/// Teaches the player what to do with the first item of some kinds, once it is in his bag, and what else the first levels bring.
/// Guides open only in the town and in fights, and only when no dialogue and no gift is open. What was earned offline is shown in
/// the town, and waits for an open guide, too.
/// </summary>
public class GuidanceManager : Singler<GuidanceManager>, ISingler
{
    private static readonly GuidanceType[] s_itemGuides = [GuidanceType.WearEquip, GuidanceType.UseSkill, GuidanceType.UseAssistSkill];

    /// <summary>Picked up, but not in the bag yet.</summary>
    private readonly List<string> m_items = [];

    /// <summary>Done, as bits. The game server may not have said so yet.</summary>
    private int m_ended;

    /// <summary>Could not be shown to the end, as bits. They are not tried again before the next login.</summary>
    private int m_failed;

    private bool m_isOpen;

    private static bool IsGuideOpen => API.UIService.StateRunning<GuidePanelService>();

    /// <summary>A guide closes all screens, so it waits for those that come once and that the player should see to the end.</summary>
    private static bool IsScreenInTheWay =>
        API.UIService.StateRunning<OfflineGiftPanelService>() || API.UIService.StateRunning<GiftTipPanelService>() || API.UIService.StateRunning<DialoguePanelService>();

    private static bool IsAwardDue => API.Scene.CurSceneType == SceneType.MainScene && API.DataService.offlineAward is { hasAward: true, isSeen: false };

    private static List<CItem> Bag => API.DataService.bagData?.GetItems() ?? [];

    /// <summary>Whether guides explain this item. Where they point at a list, they mean its row.</summary>
    public static bool IsExplained(string itemId) => GuideOf(itemId) is not null;

    public virtual void OnInit()
    {
    }

    /// <summary>Lets guides open, now that the town or a fight is ready.</summary>
    public void Open()
    {
        m_isOpen = true;
        CheckAll();
    }

    /// <summary>Opens no more guides until <see cref="Open"/>.</summary>
    public void Close() => m_isOpen = false;

    /// <summary>Forgets which guides are done, for the next player has his own.</summary>
    public void Reset() => m_ended = m_failed = 0;

    /// <summary>Notes an item that was picked up. The next level waits until it is in the bag.</summary>
    public void CheckPickItem(DropItem item)
    {
        if (GuideOf(item.itemId) is { } type && !IsDone(type) && !m_items.Contains(item.itemId))
        {
            m_items.Add(item.itemId);
        }
    }

    /// <summary>Looks whether an item is one that has to be explained. All of the bag is known by then.</summary>
    public void CheckAddBag(CItem item)
    {
        if (GuideOf(item.itemId) is { } type)
        {
            CheckItemGuide(type);
        }
        m_items.Remove(item.itemId);
    }

    /// <summary>Looks whether the hero has put on the piece that would have to be explained.</summary>
    public void CheckRemoveBag(CItem item)
    {
        if (item.locatType == LocatType.Use && GuideOf(item.itemId) is { } type)
        {
            EndGuide((int)type);
        }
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

    /// <summary>The player has seen the guide to its end, or needs it no more.</summary>
    public void EndGuide(int guideId)
    {
        GuidanceType type = (GuidanceType)guideId;
        if (!GuidanceUtils.GetGuidance(m_ended | (UnitManager.Ins.playerProp?.guidanceId ?? 0), type))
        {
            m_ended = GuidanceUtils.AddGuidance(m_ended, type);
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_REFRESH_GUIDE, VarStore.CreateVarStore().AddInt(guideId));
        }
    }

    /// <summary>Gives up a guide whose control did not appear.</summary>
    public void FailGuide(int guideId) => m_failed = GuidanceUtils.AddGuidance(m_failed, (GuidanceType)guideId);

    /// <summary>Whether a guide is open, or will open for an item that was picked up.</summary>
    public bool Check() => m_items.Count > 0 || IsGuideOpen;

    /// <summary>Shows what was earned while the player was away, as soon as he can see it.</summary>
    public void ShowAward()
    {
        if (m_isOpen && IsAwardDue && !IsGuideOpen)
        {
            API.UIService.Open<OfflineGiftPanelService>(null);
        }
    }

    /// <summary>A guide, or a screen for which guides wait, has closed.</summary>
    public void OnScreenClosed() =>
        // Whoever closes a screen may be closing all of them, and the scene too.
        OnceTime.Get().Once(0f, () =>
        {
            if (m_isOpen)
            {
                CheckAll();
            }
        });

    /// <summary>Forgets what was picked up. Items that the server has refused never come into the bag.</summary>
    public void Clear() => m_items.Clear();

    /// <summary>Shows what was earned offline, or else opens the first guide that is due. The way home comes last, for it leads away from the others.</summary>
    private void CheckAll()
    {
        ShowAward();
        if (API.Scene.CurSceneType == SceneType.MainScene)
        {
            CheckGuide(GuidanceType.VisitTown);
        }
        foreach (GuidanceType type in s_itemGuides)
        {
            if (Bag.Exists(item => item.itemId == ItemOf(type)))
            {
                CheckItemGuide(type);
            }
        }
        if (GeneratorSingle2D.exists && GeneratorSingle2D.Ins.isPlaying && GeneratorSingle2D.Ins.mapType == FightMapType.NormalScene)
        {
            if (UnitManager.Ins.playerProp is { passGateGift: > 0 })
            {
                CheckGuide(GuidanceType.OpenGifts);
            }
            if (GeneratorSingle2D.Ins.gateLevel >= FightPanel.FIRST_LEVEL_WITH_EXIT)
            {
                CheckGuide(GuidanceType.GoHome);
            }
        }
    }

    /// <summary>Explains an item that is in the bag, unless the player has found out by himself what such items are for.</summary>
    private void CheckItemGuide(GuidanceType type)
    {
        if (IsDone(type))
        {
            return;
        }
        if (IsLearned(type))
        {
            EndGuide((int)type);
        }
        else if (type != GuidanceType.UseAssistSkill || Bag.Exists(static item => item.itemId == ItemOf(GuidanceType.UseSkill)))
        {
            // The assist skill is put into the first skill, so it waits for that one.
            CheckGuide(type);
        }
    }

    /// <summary>Whether the hero attacks with a weapon.</summary>
    private static bool IsArmed()
    {
        Player? player = UnitManager.Ins.player;
        return player != null
            && player.skillGroup.GetSkillByIndex(ServerUsedSkillGroupStorage.NORMAL_ATTACK) is { skillId: { Length: > 0 } attack }
            && attack != SkillTexts.FindItem(API.Config!.equip_default_skill)?.skillID;
    }

    private static bool IsLearned(GuidanceType type) => type switch
    {
        GuidanceType.WearEquip => IsArmed(),
        GuidanceType.UseSkill => Bag.Exists(static item => item is { itemType: ItemType.MainSkill, locatType: LocatType.Use }),
        _ => Bag.Exists(static item => item is { itemType: ItemType.AssistSkill, locatType: LocatType.Use }),
    };

    private bool IsDone(GuidanceType type) =>
        UnitManager.Ins.playerProp is not { } prop || GuidanceUtils.GetGuidance(prop.guidanceId | m_ended | m_failed, type);

    private static string ItemOf(GuidanceType type) => type switch
    {
        GuidanceType.WearEquip => API.Config!.guideEquip,
        GuidanceType.UseSkill => API.Config!.guideSkill,
        _ => API.Config!.guideAst,
    };

    /// <summary>The guide that explains an item; null when it needs none.</summary>
    private static GuidanceType? GuideOf(string itemId)
    {
        foreach (GuidanceType type in s_itemGuides)
        {
            if (ItemOf(type) == itemId)
            {
                return type;
            }
        }
        return null;
    }
}
