using GameLogic.Burst;
using GameLogic.Lua;
using GameLogic.Screens;

namespace GameLogic.Client;

/// <summary>A fight: first its level is laid out, then the hero appears, and a second later it begins.</summary>
public class FightSceneService : HeroSceneService
{
    [RowOf(typeof(SoundInfo))] private const int MUSIC = 10003;
    private const float START_SECONDS = 0.5f;

    private OnceTime? m_timerBehavitor;
    private bool m_useManualMode;
    private int m_mapType;
    private int m_gateLevel;
    private bool m_loopfight;
    private bool m_isLeaving;

    public override bool Create()
    {
        if (!base.Create())
        {
            return false;
        }
        ExplosionManager.Ins.CreateWorld();
        return true;
    }

    public override bool Start(VarStore varStore)
    {
        if (!base.Start(varStore))
        {
            return false;
        }
        // The first cell says which scene this is.
        varStore.position = 1;
        m_useManualMode = varStore.GetBool();
        m_mapType = varStore.GetEnum();
        m_gateLevel = varStore.GetInt();
        m_loopfight = varStore.GetBool();
        m_isLeaving = false;
        API.GameEvent.Add(GameEventId.RESET_LEVEL, OnResetLevelHandler);
        API.GameEvent.Add(GameEventId.PLAYER_START_FIGHT, OnStartFightHandler);
        API.GameEvent.Add(GameEventId.PLAYER_END_FIGHT, OnEndFightHandler);
        API.NetEvent.Add(NetEventId.SERVER_CLIENT_LEAVE_LEVEL, OnLeaveLevelHandler);
        BeginLoading();
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_ENTER_FIGHT_SCENE, null);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        GuidanceManager.Ins.Close();
        UnitManager.Ins.PreSetPos(m_mapType);
        SceneManager.DestroyMap();
        API.GameEvent.Remove(GameEventId.RESET_LEVEL, OnResetLevelHandler);
        API.GameEvent.Remove(GameEventId.PLAYER_START_FIGHT, OnStartFightHandler);
        API.GameEvent.Remove(GameEventId.PLAYER_END_FIGHT, OnEndFightHandler);
        API.NetEvent.Remove(NetEventId.SERVER_CLIENT_LEAVE_LEVEL, OnLeaveLevelHandler);
        API.UIService.Close<MainPanelService>();
        API.UIService.Close<FightPanelService>();
        return true;
    }

    public override bool Destroy()
    {
        if (!base.Destroy())
        {
            return false;
        }
        ExplosionManager.Ins.UnLoad();
        HUDManager.Ins.Clear();
        DropItemManager.Ins.Clear();
        TileManager.Ins.Clear();
        BirthManager.Ins.Clear();
        UnitManager.Ins.Clear(false);
        API.Pool.Destroy<MonsterWarp>();
        API.Pool.Destroy<TileObjWarp>();
        API.Pool.Destroy<BirthWarp>();
        API.Pool.Destroy<EffectWarp>();
        API.Pool.Destroy<TileBoxWarp>();
        if (m_timerBehavitor is not null)
        {
            OnceTime.Release(m_timerBehavitor);
            m_timerBehavitor = null;
        }
        return true;
    }

    protected override void AddLoaders(LoaderQueue queue)
    {
        queue.Add<SceneLoader>("Scenes/Map", 30f);
        Add<TileWarpLoader>("Egypt_FloorTileSmall3", 80, 10);
        Add<TileWarpLoader>("Sand4", 100, 30);
        Add<TileWarpLoader>("start", 80, 16);
        Add<TileWarpLoader>("end", 100, 16);
        Add<TileWarpLoader>("normal", 80, 30);
        Add<TileBoxLoader>("Box", 300, 150);
        Add<BirthWarpLoader>("BatchMonsterBirth", 10, 0);
        Add<EffectWarpLoader>("DamondEffect_1", 30, 10);
        Add<EffectWarpLoader>("DamondEffect_2", 30, 10);
        Add<EffectWarpLoader>("DamondEffect_0", 30, 10);
        Add<EffectWarpLoader>("StarEnd", 20, 3);
        Add<EffectWarpLoader>("DropItemYellow", 10, 3);
        Add<EffectWarpLoader>("BeamUpBlue", 1, 1);
        foreach (string asset in (ReadOnlySpan<string>)["ExplosionCube", "ExplosionCubeMat", "ExplosionGold", "ExplosionBossCube"])
        {
            queue.Add<ResLoader>(API.Asset.GetPath(asset), 2f);
        }

        void Add<T>(string asset, int maxCount, int initCount) where T : BaseWarpLoader, new() =>
            queue.Add<T>(API.Asset.GetPath(asset), 2f).PreLoad(maxCount, initCount);
    }

    protected override void OnCompleteHandler(VarStore varStore) => LayOut();

    /// <summary>Has the level laid out, which ends with <see cref="FightSceneAssemblyFinished"/>.</summary>
    protected void LayOut()
    {
        API.Setting.SetSceneQuality();
        API.Sound.PlayBGSound(MUSIC);
        ExplosionManager.Ins.Load(GetLoaded<SceneObject>("ExplosionGold"), GetLoaded<SceneObject>("ExplosionCube"), GetLoaded<SceneObject>("ExplosionBossCube"), GetLoaded<Material>("ExplosionCubeMat"));
        EndLoading();
        API.UIService.OpenGround<MainPanelService>();
        API.UIService.OpenGround<FightPanelService>();
        GeneratorSingle2D.Ins.InitMap((FightMapType)m_mapType, m_gateLevel);
        GeneratorSingle2D.Ins.GameStart(FightSceneAssemblyFinished, m_useManualMode, (FightMapType)m_mapType, m_gateLevel, m_loopfight);
    }

    protected virtual void FightSceneAssemblyFinished()
    {
        API.CommonUI.StopLoading();
        HUDManager.Ins.Reset();
        UnitManager.Ins.ShowPlayer(SHOW_SECONDS, OnShowPlayCompleteHandler);
    }

    /// <summary>The hero has appeared, and the fight can begin.</summary>
    protected virtual void OnTimerBehavitorCompleteHandler() => GeneratorSingle2D.Ins.StartFight();

    private void OnShowPlayCompleteHandler()
    {
        m_timerBehavitor = OnceTime.Get();
        m_timerBehavitor.Once(START_SECONDS, () =>
        {
            m_timerBehavitor = null;
            OnTimerBehavitorCompleteHandler();
        });
    }

    /// <summary>A dead hero may be asked whether he tries again while he is already on his way home.</summary>
    private void OnResetLevelHandler(VarStore varStore)
    {
        if (m_isLeaving)
        {
            return;
        }
        if (m_loopfight)
        {
            GeneratorSingle2D.Ins.ResetMap(m_gateLevel);
        }
        else
        {
            GeneratorSingle2D.Ins.ResetMap();
        }
    }

    private void OnLeaveLevelHandler(VarStore varStore)
    {
        m_isLeaving = true;
        GuidanceManager.Ins.Close();
        // Monsters created from now on would stay on the server until the next fight.
        BirthManager.Ins.Clear();
        LeaveFor(VarStore.CreateVarStore().AddEnum(SceneType.MainScene));
    }

    private void OnStartFightHandler(VarStore varStore) => GuidanceManager.Ins.Open();

    private void OnEndFightHandler(VarStore varStore) => GuidanceManager.Ins.Close();
}
