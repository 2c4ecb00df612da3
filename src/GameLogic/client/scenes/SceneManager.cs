using GameLogic.Lua;
using GameLogic.Screens;
using GameLogic.UI;
using Launch.Lua;

namespace GameLogic.Client;

/// <summary>
/// Leads from one scene to the next. Each scene is a service that opens when the scene is entered and closes when it is
/// left. A step that fails is logged, and the remaining steps are still taken.
/// </summary>
public class SceneManager : Singler<SceneManager>, ISingler
{
    private readonly LuaSceneManager m_LuaSceneManager = new();

    public SceneType CurSceneType { get; private set; }

    public SceneType PrevSceneType { get; private set; }

    /// <summary>When the scene was entered, in real seconds since the start.</summary>
    public float enterSceneTime { get; private set; }

    public virtual void OnInit()
    {
    }

    public void Init()
    {
        if (m_LuaSceneManager.Create())
        {
            m_LuaSceneManager.Init();
        }
        else
        {
            LogUtils.Error("LuaSceneManager Create Failed.");
        }
        Singler<CommonService>.Ins.Init();
        API.UIService.Init();
        API.DataService.Init();
        API.SceneService.Init();
        API.GameEvent.Add(GameEventId.SCENE_SWITCH, OnSwitchScene);
    }

    public void OnSwitchScene(VarStore varStore)
    {
        if (varStore is null)
        {
            return;
        }
        SceneType type = (SceneType)varStore.GetInt(0);
        LogUtils.Log("SceneManager::OnSwitchScene The enter scene = ", type.ToString());
        if (type == CurSceneType)
        {
            LogUtils.Warning("SceneManager::OnSwitchScene The current scene is already type = ", type.ToString());
            return;
        }
        OnSureSwitchScene(type, varStore);
    }

    public void OnSureSwitchScene(SceneType type, VarStore varStore)
    {
        API.Gui.switching = true;
        PrevSceneType = CurSceneType;
        LogUtils.Log("SceneManager::OnSwitchScene The leave scene = ", PrevSceneType.ToString());
        Steps.TakeAll(
            () => OnLeaveScene(PrevSceneType),
            () => CurSceneType = type,
            API.Camera.Reset,
            () => enterSceneTime = (float)Time.Real,
            () => OnEnterScene(type, varStore),
            static () => API.Gui.switching = false);
    }

    /// <summary>Leaves a scene without entering another one.</summary>
    public void LeaveScene(SceneType type)
    {
        OnLeaveScene(type);
        CurSceneType = SceneType.None;
    }

    /// <summary>Takes the player out of the game, to log in anew.</summary>
    public void GoBackLogin()
    {
        API.CommonUI.ShowTransition();
        m_LuaSceneManager.GoBackLogin();
        SwitchToLogin();
        API.Sdk.Umeng.Collect(UmengColloct.GAME_LOGOUT);
        API.CommonUI.HideTransition();
    }

    /// <summary>The platform's own account was logged out; without a result it was not.</summary>
    public void AnySdkLogOut(string result, string msg)
    {
        if (string.IsNullOrEmpty(result))
        {
            LogUtils.Warning("SceneManager::AnySdkLogOut msg = ", msg);
            return;
        }
        LogUtils.Log("SceneManager::AnySdkLogOut result = ", result);
        SwitchToLogin();
    }

    /// <summary>Ends all scenes for good.</summary>
    public void Destory()
    {
        m_LuaSceneManager.Destory();
        CurSceneType = SceneType.None;
        CloseAll(API.UIService);
        CloseAll(API.SceneService);
        CloseAll(API.DataService);
        AtlasManager.Ins.ClearAtlasDic(false);
        API.GameEvent.Remove(GameEventId.SCENE_SWITCH, OnSwitchScene);
        AssetSystem.Ins.UnloadUnusedAssets(true);
    }

    private static void SwitchToLogin() => API.GameEvent.Send(GameEventId.SCENE_SWITCH, VarStore.CreateVarStore().AddEnum(SceneType.LoginScene));

    private void OnLeaveScene(SceneType type)
    {
        m_LuaSceneManager.OnLeaveScene((int)type);
        switch (type)
        {
            case SceneType.LoginScene:
                LeaveLoginScene();
                break;
            case SceneType.GuideScene:
                LeaveGuideScene();
                break;
            case SceneType.MainScene:
                LeaveMainScene();
                break;
            case SceneType.FightScene:
                LeaveFightScene();
                break;
        }
        LeaveScene();
        if (type != SceneType.None)
        {
            API.Sdk.Umeng.CollectExitScene(type.ToString(), (float)Time.Real - enterSceneTime);
        }
    }

    private static void LeaveLoginScene() => API.SceneService.Close<LoginSceneService>();

    private static void LeaveGuideScene() => API.SceneService.Close<GuideSceneService>();

    private static void LeaveMainScene() => API.SceneService.Close<MainSceneService>();

    private static void LeaveFightScene() => API.SceneService.Close<FightSceneService>();

    /// <summary>Gives up what every scene leaves behind.</summary>
    private static void LeaveScene() => Steps.TakeAll(
        API.Sound.Clear,
        static () => CloseAll(API.UIService),
        static () => AtlasManager.Ins.ClearAtlasDic(false),
        UnitNameManager.Ins.Clear,
        static () => HUDManager.Ins.Clear(),
        API.Pool.ResetPool,
        static () => AssetSystem.Ins.UnloadUnusedAssets(false),
        API.Gui.ResetDeep);

    private void OnEnterScene(SceneType type, VarStore varStore)
    {
        m_LuaSceneManager.OnEnterScene((int)type, varStore);
        switch (type)
        {
            case SceneType.LoginScene:
                if (PrevSceneType == SceneType.None)
                {
                    EnterLoginScene(varStore);
                }
                else
                {
                    BackLoginScene(varStore);
                }
                break;
            case SceneType.GuideScene:
                EnterGuideScene(varStore);
                break;
            case SceneType.MainScene:
                EnterMainScene(varStore);
                break;
            case SceneType.FightScene:
                EnterFightScene(varStore);
                break;
        }
    }

    private static void EnterLoginScene(VarStore varStore) => API.SceneService.Open<LoginSceneService>(null);

    private void BackLoginScene(VarStore varStore) => Steps.TakeAll(ResetGame, () => EnterLoginScene(varStore));

    private static void EnterGuideScene(VarStore varStore) => API.SceneService.Open<GuideSceneService>(varStore);

    private static void EnterMainScene(VarStore varStore) => API.SceneService.Open<MainSceneService>(varStore);

    private static void EnterFightScene(VarStore varStore) => API.SceneService.Open<FightSceneService>(varStore);

    /// <summary>Gives up all that belongs to a player, so that the next one finds nothing of it.</summary>
    public void ResetGame() => Steps.TakeAll(
        m_LuaSceneManager.ResetGame,
        API.DataService.LoginClose,
        API.Task.Clear,
        API.Session.Reset,
        SkillManager.Ins.Reset,
        BirthManager.Ins.Reset,
        static () => UnitManager.Ins.Clear(true),
        GuidanceManager.Ins.Reset,
        UnitNameManager.Ins.Clear,
        DestroyMap,
        Server.ServerManager.Ins.Reset,
        API.CommonUI.Close,
        static () => CloseAll(API.UIService),
        static () => CloseAll(Singler<CommonService>.Ins),
        static () => CloseAll(API.SceneService),
        static () => API.DataService.ResetAllService(),
        API.DataService.CloseEntryService,
        AtlasManager.Ins.ResetAtlasDic,
        API.Timer.ResetTimer,
        API.Pool.ResetPool);

    /// <summary>Ends the fight, if there is one.</summary>
    internal static void DestroyMap()
    {
        // Only the fight scene has a generator, and Ins would make one.
        if (GeneratorSingle2D.exists)
        {
            GeneratorSingle2D.Ins.DestroyMap();
        }
    }

    private static void CloseAll(ServiceBaseManager services)
    {
        services.StopAllService();
        services.DestroyAllService();
    }
}
