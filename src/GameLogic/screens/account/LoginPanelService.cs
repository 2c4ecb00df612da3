using GameLogic.Lua;
using GameLogic.UI;
using Launch;
using Launch.Lua;
using Velmora.BasicLib.Download;

namespace GameLogic.Screens;

/// <summary>Brings the player from the login screen into the game.</summary>
public class LoginPanelService : PanelService<LoginPanel>
{
    /// <summary>Timeout in seconds for the hero to be created after the login.</summary>
    private const float LONGEST_WAIT_FOR_ROLE = 15f;

    private const int FIRST_LEVEL = 1001;

    private OnceTime? m_waitForRole;

    public override bool Stop()
    {
        StopWaiting();
        return base.Stop();
    }

    protected override void Listen()
    {
        On(BaseIPanel.PANELEVENT_SHOW, _ => LoadScene());
        On(LoginPanel.ENTER_GAME, OnClickEnterGame);
        On(LoginPanel.FIX_GAME, OnClickFixGameHandler);
        On(LoginPanel.SHOW_NOTICE, OnShowNoticeHandler);
        On(LoginPanel.CLICK_ACCOUNT, OnClickAccountHandler);
        On(NetEventId.SERVER_CLIENT_LOGIN_GAME_SUCCEED, OnRecvedLoginSucceed);
        On(GameEventId.CREATE_PLAYER, OnCreateRoleFinished);
    }

    /// <summary>Loads the scene behind the panel, whose cover hides it until it is there.</summary>
    private void LoadScene()
    {
        SceneLoader scene = new();
        scene.AddEventListener(LoaderEvent.PROGRESS_EVENT_COMPLETE, _ =>
        {
            API.Setting.SetSceneQuality();
            m_panel?.Reveal();
        });
        scene.Load("Scenes/Login");
        scene.Start();
    }

    private void OnClickEnterGame(VarStore varStore)
    {
        if (LaunchInfo.CurVersion == LaunchInfo.EnumVersion.Out)
        {
            Login(Define.DeviceId, Define.DeviceId);
        }
        else if (GameDefine.GetAccount() is { Length: > 0 } account)
        {
            Login(account, GameDefine.GetPassword());
        }
        else
        {
            API.UIService.Open<LoginAccountPanelService>(null);
        }
    }

    private static void Login(string account, string password) =>
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_LOGIN_GAME, VarStore.CreateVarStore().AddString(account).AddString(password));

    private void OnRecvedLoginSucceed(VarStore varStore)
    {
        API.Sdk.Umeng.Collect(UmengColloct.GAME_LOGIN_SUCCEED);
        API.DataService.OpenEntryService();
        API.CommonUI.StartLoading();
        API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_CREATE_ROLE, null);
        StopWaiting();
        m_waitForRole = OnceTime.Get();
        m_waitForRole.Once(LONGEST_WAIT_FOR_ROLE, OnRoleMissing);
    }

    /// <summary>The hero is there, and goes to the town. Without a name he begins with the tutorial.</summary>
    private void OnCreateRoleFinished(VarStore varStore)
    {
        if (UnitManager.Ins.playerProp is not { } prop)
        {
            return;
        }
        StopWaiting();
        VarStore scene = VarStore.CreateVarStore();
        if (GuidanceUtils.GetGuidance(prop.guidanceId, GuidanceType.CreateRole))
        {
            scene.AddEnum(SceneType.MainScene);
        }
        else
        {
            scene.AddEnum(SceneType.GuideScene).AddBool(false).AddEnum(FightMapType.NormalScene).AddInt(FIRST_LEVEL).AddBool(false);
        }
        API.GameEvent.Send(GameEventId.SCENE_SWITCH, scene);
    }

    private void OnRoleMissing()
    {
        m_waitForRole = null;
        Server.ServerManager.Ins.GiveUpRole(null);
    }

    private void StopWaiting()
    {
        if (m_waitForRole is not null)
        {
            OnceTime.Release(m_waitForRole);
            m_waitForRole = null;
        }
    }

    private void OnClickFixGameHandler(VarStore varStore) =>
        API.CommonUI.ShowMsgBox(API.Text.GetUIString("LoginDeleteCache"), (int)PopWindowType.Both, static _ => Repair());

    /// <summary>Resets everything but the saves, so that the next start is like the first one.</summary>
    private static void Repair()
    {
        GameDefine.SetPassword("");
        // Preferences first: without them the next start deletes the downloads, should this deletion be interrupted.
        Preferences.DeleteAll();
        DownLoadConfig.DelectDir();
        App.Quit();
    }

    private void OnShowNoticeHandler(VarStore varStore) => API.UIService.Open<BillboardPanelService>(null);

    private void OnClickAccountHandler(VarStore varStore) => API.UIService.Open<LoginAccountPanelService>(null);
}
