using GameLogic.Lua;
using GameLogic.Screens;
using Launch.Lua;

namespace GameLogic.Client;

/// <summary>The first fight of a new player. Before it he chooses his name, and somebody tells him what it is about.</summary>
public class GuideSceneService : FightSceneService
{
    /// <summary>The dialogue after which the fight begins.</summary>
    public const int GUIDANCE_FIRST_DIALOGUE = 1001;

    public override bool Start(VarStore varStore)
    {
        if (!base.Start(varStore))
        {
            return false;
        }
        API.GameEvent.Add(GameEventId.DIALOGUE_FINISHED, OnReciveDialogueHandler);
        return true;
    }

    public override bool Stop()
    {
        if (!base.Stop())
        {
            return false;
        }
        API.GameEvent.Remove(GameEventId.DIALOGUE_FINISHED, OnReciveDialogueHandler);
        API.NetEvent.Remove(NetEventId.SERVER_CLIENT_CHANGE_USER_NAME, OnChangeUserNameSucceedHandler);
        return true;
    }

    protected override void OnCompleteHandler(VarStore varStore)
    {
        if (UnitManager.Ins.playerProp is { } prop)
        {
            if (GuidanceUtils.GetGuidance(prop.guidanceId, GuidanceType.CreateRole))
            {
                LayOut();
            }
            else
            {
                API.NetEvent.Add(NetEventId.SERVER_CLIENT_CHANGE_USER_NAME, OnChangeUserNameSucceedHandler);
                API.UIService.Open<UserNamePanelService>(null);
            }
        }
        API.CommonUI.StopLoading();
    }

    protected override void FightSceneAssemblyFinished()
    {
        API.Sdk.Umeng.Collect(UmengColloct.GAME_CREATE_ROLE);
        base.FightSceneAssemblyFinished();
        if (API.Scene.PrevSceneType == SceneType.LoginScene)
        {
            API.NetEvent.SendAsync(NetEventId.CLIENT_SERVER_ONREADY, null);
        }
    }

    /// <summary>The dialogue comes first.</summary>
    protected override void OnTimerBehavitorCompleteHandler()
    {
        if (!DialoguePanelService.OpenRandom(GUIDANCE_FIRST_DIALOGUE))
        {
            base.OnTimerBehavitorCompleteHandler();
        }
    }

    private void OnChangeUserNameSucceedHandler(VarStore varStore)
    {
        // A hasty player's name is accepted twice, but the level must be laid out once.
        API.NetEvent.Remove(NetEventId.SERVER_CLIENT_CHANGE_USER_NAME, OnChangeUserNameSucceedHandler);
        API.UIService.Close<UserNamePanelService>();
        LayOut();
    }

    private void OnReciveDialogueHandler(VarStore varStore)
    {
        if (varStore.GetInt() == GUIDANCE_FIRST_DIALOGUE)
        {
            GeneratorSingle2D.Ins.StartFight();
        }
    }
}
