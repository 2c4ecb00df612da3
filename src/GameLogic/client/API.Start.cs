using GameLogic.Burst;
using GameLogic.Lua;
using Launch;

namespace GameLogic.Client;

public partial class API
{
    protected override void Start()
    {
        GameDontDestroys.Instance.DontDestroyOnLoad(SceneObject);
        AppEvent.Add(AppEventId.APP_GUIDE_FINISHED, OnGuideFinished);
    }

    protected override void OnDestroy() => ExplosionManager.Ins.UnLoad();

    /// <summary>Brings up the parts of the game, each after those that it needs, and enters the login scene.</summary>
    public void OnGuideFinished(VarStore varStore)
    {
        try
        {
            CommonUI.ShowTransition();
            AppManager.Ins.Load();
            Asset.LoadResidentAssets([ResourceDefine.UI_ATLAS_PATH + "CommonUI"]);
            ConfigManager.Ins.Load();
            Server.ServerPropertyFactory.Ins.Load();
            Server.ServerManager.Ins.Load();
            ClientManager.Ins.Init();
            Scene.Init();
            DropItemManager.Ins.Register();
            SkillFactory.Ins.Load();
            Session.Load();
            GameEvent.Send(GameEventId.SCENE_SWITCH, VarStore.CreateVarStore().AddEnum(SceneType.LoginScene));
            if (!SceneService.StateRunning<LoginSceneService>())
            {
                throw new InvalidOperationException("The login scene did not begin.");
            }
        }
        catch (Exception failure)
        {
            LogUtils.Error("API::OnGuideFinished ", failure.ToString());
            Guide.Ins.messageBox.ShowMBox((int)Guide.MsgBoxType.Ok, LaunchInfo.GetUdpateLangage("StartError"), App.Quit, null);
        }
        CommonUI.HideTransition();
    }
}
