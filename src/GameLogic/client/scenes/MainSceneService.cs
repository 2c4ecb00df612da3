using GameLogic.Lua;
using GameLogic.Screens;

namespace GameLogic.Client;

/// <summary>The town, where the player leads the hero.</summary>
public class MainSceneService : HeroSceneService
{
    [RowOf(typeof(SoundInfo))] private const int MUSIC = 10002;

    /// <summary>The share of the progress bar that is for loading; the rest follows when the hero appears.</summary>
    private const float LOADED = 0.8f;

    public override bool Start(VarStore varStore)
    {
        if (!base.Start(varStore))
        {
            return false;
        }
        API.GameEvent.Add(GameEventId.LEAVE_MAIN_SCENE, OnLeaveMainSceneHandler);
        API.GameEvent.Add(GameEventId.OFFLINE_AWARD, OnRecivedOfflineAwardHandler);
        BeginLoading();
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        API.UIService.Close<MainPanelService>();
        GuidanceManager.Ins.Close();
        API.GameEvent.Remove(GameEventId.LEAVE_MAIN_SCENE, OnLeaveMainSceneHandler);
        API.GameEvent.Remove(GameEventId.OFFLINE_AWARD, OnRecivedOfflineAwardHandler);
        ForgetPlayer();
        return true;
    }

    protected override void AddLoaders(LoaderQueue queue)
    {
        queue.Add<SceneLoader>("Scenes/MainCity", 8f);
        queue.Add<PlayerLoader>(API.Asset.GetPath("Role"), 2f).PreLoad(10, 1);
    }

    protected override void OnProgressHandler(VarStore varStore) => API.CommonUI.SetLoadProgress(varStore.GetFloat() * LOADED);

    protected override void OnCompleteHandler(VarStore varStore)
    {
        API.Setting.SetSceneQuality();
        EndLoading();
        ShowPlayer();
        HUDManager.Ins.Reset();
    }

    /// <summary>Lets the player steer the hero, who appears as soon as his behaviour tree is loaded.</summary>
    private void ShowPlayer()
    {
        API.UIService.OpenGround<MainPanelService>();
        UnitManager.Ins.player!.AddEventListener(Unit.BEHAVITOR_LOAD_COMPLETE, OnBehavitorCompleteHandler);
        UnitManager.Ins.SetOperator(true);
        UnitNameManager.Ins.Start();
        if (API.Scene.PrevSceneType == SceneType.LoginScene)
        {
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_ONREADY, null);
        }
    }

    private void OnBehavitorCompleteHandler(VarStore varStore)
    {
        API.CommonUI.StopLoading();
        API.Sound.PlayBGSound(MUSIC);
        ForgetPlayer();
        UnitManager.Ins.SetDefaltPos();
        UnitManager.Ins.ShowPlayer(SHOW_SECONDS, static () => UnitManager.Ins.SetBehavior(true));
        GuidanceManager.Ins.Open();
    }

    private static void OnRecivedOfflineAwardHandler(VarStore varStore) => GuidanceManager.Ins.ShowAward();

    private void OnLeaveMainSceneHandler(VarStore varStore)
    {
        GuidanceManager.Ins.Close();
        LeaveFor(varStore.Clone());
    }

    private void ForgetPlayer()
    {
        Player? player = UnitManager.Ins.player;
        if (player != null)
        {
            player.RemoveEventListener(Unit.BEHAVITOR_LOAD_COMPLETE, OnBehavitorCompleteHandler);
        }
    }
}
