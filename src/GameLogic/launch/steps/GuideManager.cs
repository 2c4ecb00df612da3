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
        // The game begins inside this call, behind the picture of the launch.
        API.AppEvent.Send(AppEventId.APP_GUIDE_FINISHED, null);
        if (!API.hasFailed)
        {
            Guide.Ins.Destroy();
        }
        LogUtils.Log("GuideManager::Guide Finished.");
    }
}
