using System.Numerics;
using GameLogic.Screens;

namespace GameLogic.Client;

// From room to room, and to the end of the level.
public partial class GeneratorSingle2D
{
    /// <summary>How often, once a second, the end of a level waits for loot and guides.</summary>
    private const int MOST_WAITS = 60;

    /// <summary>Every how many of them a player who leads his hero himself hears how long his loot still lies there.</summary>
    private const int TELL_WAITS = 10;

    private int m_curIndex;

    /// <summary>What the present room still needs to be done, as bits by <see cref="EnterLevel"/>.</summary>
    private int m_isEnterNextLevel;

    /// <summary>Whether the present room has ever had a monster. Without one the server does not report that it is empty.</summary>
    private bool m_hasMonsterCome;

    private Timer? m_waitTimer;

    private enum EnterLevel
    {
        /// <summary>All monsters have been asked for.</summary>
        BIRTH_FINISHED,

        /// <summary>All that came are dead.</summary>
        MOSNTER_CLEAN,
    }

    /// <summary>Opens the next room, where the monsters begin to appear; false when the map has no more.</summary>
    /// <param name="position">The middle of the room.</param>
    public bool TryGetNextRoomPos(ref Vector3 position)
    {
        m_curIndex++;
        if (MapUtils.Ins.GetRoomById(m_curIndex) is not { } room)
        {
            position = Vector3.Zero;
            LogUtils.Log("TryGetNextRoomPos Failed => ", StringUtils.ToStringNonAlloc(m_curIndex), " destination => ", StringUtils.ToStringNonAlloc(position));
            return false;
        }
        position = GetWorldPos(room.centerPos);
        m_isEnterNextLevel = 1 << (int)EnterLevel.BIRTH_FINISHED | 1 << (int)EnterLevel.MOSNTER_CLEAN;
        m_hasMonsterCome = false;
        CreateBirth(room, position);
        LogUtils.Log("TryGetNextRoomPos Succeed => ", StringUtils.ToStringNonAlloc(m_curIndex), " destination => ", StringUtils.ToStringNonAlloc(position));
        return true;
    }

    private bool OpenNextRoom()
    {
        Vector3 position = default;
        if (!TryGetNextRoomPos(ref position))
        {
            return false;
        }
        if (!m_useManualMode)
        {
            UnitManager.Ins.SetDestination(position);
        }
        return true;
    }

    private void CreateBirth(RoomVo room, Vector3 position)
    {
        BirthWarp? birth = BirthManager.Ins.Create(API.Asset.GetPath("BatchMonsterBirth"));
        if (birth == null || birth.behaviorTree == null || birth.behaviorTree.Asset == null)
        {
            GiveUp("nobody brings the monsters");
            return;
        }
        birth.gateIndex = m_curIndex;
        if (birth.behaviorTree.GetVariable("Params") is SharedVariable<VarStore> parameters)
        {
            string[] births = LevelOf(m_mapType, m_gateLevel)?.monsterBirth ?? [];
            parameters.Value = DescribeLevel()
                .AddInt(m_curIndex)
                .AddObject(room)
                .AddString(births.Length == 0 ? "" : births[Math.Min(births.Length, m_curIndex) - 1]);
        }
        else
        {
            // Without them the tree creates no monsters, and the room is done when the tree ends.
            LogUtils.Warning("No params found at birth behavior tree!");
        }
        birth.Transform.SetParent(Transform, keepWorld: false);
        birth.Transform.LocalScale = Vector3.One;
        birth.Transform.LocalPosition = position;
    }

    private void OnCreateMonsterHandler(VarStore varStore)
    {
        if (!UnitManager.Ins.HasMonster(m_curIndex))
        {
            return;
        }
        m_hasMonsterCome = true;
        if ((m_isEnterNextLevel & 1 << (int)EnterLevel.BIRTH_FINISHED) != 0)
        {
            // Another wave: the room will be reported empty once more.
            m_isEnterNextLevel |= 1 << (int)EnterLevel.MOSNTER_CLEAN;
        }
    }

    private void OnBirthLifeTimeEndHandler(VarStore varStore)
    {
        if (!CanRoomEnd())
        {
            return;
        }
        if (!m_hasMonsterCome)
        {
            Finish(EnterLevel.MOSNTER_CLEAN);
        }
        if (Finish(EnterLevel.BIRTH_FINISHED))
        {
            CheckEnterNextLevel();
        }
        else
        {
            LogUtils.Warning("GeneratorSingle2D::OnBirthLifeTimeEndHandler repeat invoke.");
        }
    }

    private void OnMonsterCleanFinishedHandler(VarStore varStore)
    {
        if (!CanRoomEnd())
        {
            return;
        }
        if (Finish(EnterLevel.MOSNTER_CLEAN))
        {
            CheckEnterNextLevel();
        }
        else
        {
            LogUtils.Warning("GeneratorSingle2D::OnMonsterCleanFinishedHandler repeat invoke.");
        }
    }

    // Late signals must not count for the next level, nor those that come while the hero lies dead.
    private bool CanRoomEnd()
    {
        Player? player = UnitManager.Ins.player;
        return m_curIndex > 0 && player != null && !player.isDead;
    }

    /// <summary>Marks a part as done; false when it was done already.</summary>
    private bool Finish(EnterLevel part)
    {
        int before = m_isEnterNextLevel;
        m_isEnterNextLevel &= ~(1 << (int)part);
        return m_isEnterNextLevel != before;
    }

    private void CheckEnterNextLevel()
    {
        if (m_isEnterNextLevel != 0)
        {
            return;
        }
        if (UnitManager.Ins.HasMonster(m_curIndex))
        {
            // The room was empty between two waves, or its boss came later. It will be reported empty again.
            m_isEnterNextLevel = 1 << (int)EnterLevel.MOSNTER_CLEAN;
            return;
        }
        if (OpenNextRoom())
        {
            return;
        }
        if (CheckDropItemAndGuide())
        {
            m_waitTimer = Timer.Get();
            m_waitTimer.AddEventListener(BaseTimer.TIMER_EVENT_UPDATE, OnTimerUpdateHandler);
            m_waitTimer.AddEventListener(BaseTimer.TIMER_EVENT_COMPLETE, OnTimerCompleteHandler);
            m_waitTimer.Init(1f, MOST_WAITS);
            m_waitTimer.Start();
        }
        else
        {
            EnterNextLevel();
        }
    }

    private static bool CheckDropItemAndGuide()
    {
        bool drop = DropItemManager.Ins.CheckHasDropItem(), guide = GuidanceManager.Ins.Check();
        LogUtils.Log("CheckDropItemAndGuide drop = ", StringUtils.ToStringNonAlloc(drop), " guide = ", StringUtils.ToStringNonAlloc(guide));
        return drop || guide;
    }

    private void OnTimerUpdateHandler(VarStore varStore)
    {
        if (!CheckDropItemAndGuide())
        {
            EndWait();
            EnterNextLevel();
            return;
        }
        int waits = m_waitTimer!.currentCount;
        // Not at once: the hero may stand on it already.
        if (m_useManualMode && waits % TELL_WAITS == 1 && DropItemManager.Ins.CheckHasDropItem())
        {
            API.CommonUI.ShowSystemText(API.Text.GetUIString("LootIsLeft", [StringUtils.ToStringNonAlloc(MOST_WAITS - waits)]), LuaColorEnum.GrassGreen);
        }
    }

    private void OnTimerCompleteHandler(VarStore varStore)
    {
        EndWait();
        EnterNextLevel();
    }

    /// <summary>Whether the level was cleared and waited for its loot.</summary>
    private bool EndWait()
    {
        if (m_waitTimer is null)
        {
            return false;
        }
        Timer.Release(m_waitTimer);
        m_waitTimer = null;
        return true;
    }
}
