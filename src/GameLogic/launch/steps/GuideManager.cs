using Launch.Lua;

namespace Launch;

/// <summary>The launch: everything that has to happen before the game can begin.</summary>
public class GuideManager : GuideQueue
{
    public static GuideManager Ins => Singler<GuideManager>.Ins;

    public void StartGuide()
    {
        AddStep<InitSdk>();
        AddStep<PlatformCfgLoad>();
        AddStep<CustomCfg>();
        AddStep<ServerCfg>();
        AddStep<NoticeCfg>();
        AddStep<InitResPath>();
        AddStep<InitMobileSDK>();
        AddStep<PackageUpdate>();
        AddStep<InitAssetBundle>();
        AddStep<InitConfigEnv>();
        AddStep<InitSettingEnv>();
        AddStep<InitxLuaEnv>();
        AddStep<InitGuiEnv>();
        Start();
    }

    protected override void OnGuideFinished()
    {
        UmengServiceManager.Instance.Collect(UmengColloct.GAME_GUIDE_END);
        // The game begins inside this call. When that fails, it asks the player what to do as the launch does.
        API.AppEvent.Send(AppEventId.APP_GUIDE_FINISHED, null);
        Guide.Ins.AfterQuestions(Guide.Ins.Destroy);
        LogUtils.Log("GuideManager::Guide Finished.");
    }
}
