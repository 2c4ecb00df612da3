using GameLogic.Screens;

namespace GameLogic.Client;

// From level to level, through death, and out of the run.
public partial class GeneratorSingle2D
{
    private const float FADE_SECONDS = 0.5f;

    [RowOf(typeof(SoundInfo))] private const int VICTORY_SOUND = 10024, GATE_SOUND = 10119;

    private List<string> m_randomBuffs = [];

    private bool m_isPlaying;

    /// <summary>Whether a passed level was reported and the server has not answered yet.</summary>
    private bool m_isPassSent;

    /// <summary>Grows whenever a run ends or begins anew, after which what was begun before must not go on.</summary>
    private int m_run;

    /// <summary>The names of what makes the monsters of this level special.</summary>
    public List<string> randomBuffs => m_randomBuffs;

    /// <summary>Whether the hero stands in a finished level.</summary>
    public bool isPlaying => m_isPlaying;

    /// <summary>When the present fight began, in seconds since the start of the game.</summary>
    public float startTime { get; private set; }

    /// <summary>Lets the hero act, once he stands in the level.</summary>
    public void StartFight()
    {
        if (!m_isPlaying)
        {
            return;
        }
        startTime = (float)Time.Real;
        UnitManager.Ins.SetBehavior(true);
        API.GameEvent.Send(GameEventId.PLAYER_START_FIGHT, null);
    }

    public void EndFight()
    {
        m_isMapUpdate = false;
        API.GameEvent.Send(GameEventId.PLAYER_END_FIGHT, null);
    }

    public void ResetMap() => ResetMap(m_gateLevel);

    /// <summary>Brings the hero back to life in a new map of this level.</summary>
    public void ResetMap(int gameLevel)
    {
        LogUtils.Log("GeneratorSingle2D::ResetMap");
        EndRun();
        m_gateLevel = gameLevel;
        HUDManager.Ins.Clear();
        TileManager.Ins.Clear();
        DropItemManager.Ins.Clear();
        BirthManager.Ins.Clear();
        UnitManager.Ins.Clear(false);
        UnitManager.Ins.SetPlayerActive(false);
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_RESURRECTION_PLAYER, null);
        Generate(OnGeneratorHandler);
    }

    private void Listen()
    {
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_PRELOAD_NEXT_LEVELINFO, OnEnterNextLevelHandler);
        API.NetEvent.Add(NetEventId.SERVER_RANDOM_LEVEL_BUFF, OnRecivedRandomLevelBuffHandler);
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_RESURRECTION_PLAYER, OnRecivedPlayerResurrctionHandler);
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_MONSTER_CLEAN_FINISHED, OnMonsterCleanFinishedHandler);
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_CREATE_MONSTER, OnCreateMonsterHandler);
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_LEAVE_LEVEL, OnLeaveLevelHandler);
        API.GameEvent.Add(GameEventId.BIRTH_LIFE_TIME_END, OnBirthLifeTimeEndHandler);
        API.GameEvent.Add(GameEventId.PLAYER_DEAD_EVENT, OnPlayerDeadHandler);
        API.GameEvent.Add(GameEventId.DISCONNECT, OnDisConnectHandler);
    }

    private void Ignore()
    {
        API.NetEvent.Remove(NetEventId.SERVER_RANDOM_LEVEL_BUFF, OnRecivedRandomLevelBuffHandler);
        API.NetEvent.Remove(NetEventId.SERVER_CLIENT_PRELOAD_NEXT_LEVELINFO, OnEnterNextLevelHandler);
        API.NetEvent.Remove(NetEventId.SERVER_CLIENT_MONSTER_CLEAN_FINISHED, OnMonsterCleanFinishedHandler);
        API.NetEvent.Remove(NetEventId.SERVER_CLIENT_RESURRECTION_PLAYER, OnRecivedPlayerResurrctionHandler);
        API.NetEvent.Remove(NetEventId.SERVER_CLIENT_CREATE_MONSTER, OnCreateMonsterHandler);
        API.NetEvent.Remove(NetEventId.SERVER_CLIENT_LEAVE_LEVEL, OnLeaveLevelHandler);
        API.GameEvent.Remove(GameEventId.BIRTH_LIFE_TIME_END, OnBirthLifeTimeEndHandler);
        API.GameEvent.Remove(GameEventId.PLAYER_DEAD_EVENT, OnPlayerDeadHandler);
        API.GameEvent.Remove(GameEventId.DISCONNECT, OnDisConnectHandler);
    }

    /// <summary>Stops whatever would go on by itself. A level that was cleared and only waited for its loot counts as passed.</summary>
    private void EndRun()
    {
        if (EndWait())
        {
            SendPass();
        }
        Halt();
    }

    private void Halt()
    {
        m_run++;
        m_curIndex = 0;
        m_isPlaying = m_isMapUpdate = m_isPassSent = false;
        m_generator?.Stop();
        m_generator = null;
    }

    /// <summary>Wraps an action so that it does nothing once this run has ended.</summary>
    private Action InThisRun(Action action)
    {
        int run = m_run;
        return () =>
        {
            if (run == m_run)
            {
                action();
            }
        };
    }

    private void EnterNextLevel()
    {
        LogUtils.Log("GeneratorSingle2D::EnterNextLevel.");
        EndFight();
        // As an effect: the next button would silence a sound of the interface.
        API.Sound.PlayOneShot(VICTORY_SOUND);
        m_isPassSent = true;
        SendPass();
    }

    private void SendPass() =>
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_PRELOAD_NEXT_LEVELINFO, VarStore.CreateVarStore().AddInt(m_gateLevel).AddBool(m_loopfight));

    /// <summary>There is no way to play this level, so the player goes home.</summary>
    private void GiveUp(string reason)
    {
        LogUtils.Error("GeneratorSingle2D::GiveUp ", reason, " in level ", StringUtils.ToStringNonAlloc(m_gateLevel), " of ", m_mapType.ToString());
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LEAVE_LEVEL, null);
    }

    private void OnEnterNextLevelHandler(VarStore varStore)
    {
        Player? player = UnitManager.Ins.player;
        if (!m_isPassSent || player == null || player.isDead)
        {
            return;
        }
        m_isPassSent = false;
        if (!m_loopfight)
        {
            // The last level leads to itself.
            m_gateLevel = LevelOf(m_mapType, m_gateLevel + 1)?.levelID ?? m_gateLevel;
        }
        API.GameEvent.Send(GameEventId.ENTER_NEXT_LEVEL, null);
        API.Sound.PlayOneShot(GATE_SOUND);
        UnitManager.Ins.HidePlayer(FADE_SECONDS, InThisRun(() => Generate(() => UnitManager.Ins.ShowPlayer(FADE_SECONDS, InThisRun(StartFight)))));
    }

    private void OnPlayerDeadHandler(VarStore varStore)
    {
        EndFight();
        API.UIService.Open<DeadPanelService>(null);
    }

    private void OnRecivedPlayerResurrctionHandler(VarStore varStore) => UnitManager.Ins.Resurrection(varStore);

    private void OnGeneratorHandler()
    {
        UnitManager.Ins.SetPlayerActive(true);
        StartFight();
    }

    private void OnRecivedRandomLevelBuffHandler(VarStore varStore)
    {
        m_randomBuffs.Clear();
        for (int count = varStore.GetInt(); count > 0; count--)
        {
            m_randomBuffs.Add(varStore.GetString());
        }
    }

    // The hero vanishes now, and nothing may bring him back before he is at home.
    private void OnLeaveLevelHandler(VarStore varStore) => EndRun();

    private void OnDisConnectHandler(VarStore varStore)
    {
        // Without a connection the server takes neither a passed level nor a new try.
        EndWait();
        API.UIService.Close<DeadPanelService>();
        Halt();
        HUDManager.Ins.Clear();
        SkillManager.Ins.Clear();
        DropItemManager.Ins.Clear();
        BirthManager.Ins.Clear();
        UnitManager.Ins.Clear(false);
        UnitManager.Ins.SetBehavior(false);
        // A level that was being laid out will not come, and the message that says why must not stay behind the loading screen.
        API.CommonUI.StopLoading();
    }
}
