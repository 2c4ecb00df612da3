using GameLogic.UI;
using Launch.Lua;

namespace Launch;

/// <summary>Learns which channel sold this copy of the game.</summary>
[StepType(typeof(InitSdk), 0, Guide.MsgBoxType.Ok)]
public class InitSdk : EnvironmentStep
{
    public override void Start()
    {
        if (Define.IsAndroid || Define.IsIphone)
        {
            MarkerServiceManger marker = SdkHelper.Ins.Marker;
            LaunchInfo.SetAdressID(marker.GetPlatformAddressName());
            if (marker.GetChannelName() is { Length: > 0 } channel)
            {
                Config.strChannelUniqueName = channel;
                LogUtils.Log("ChannelUniqueName is ", channel);
            }
            else
            {
                LogUtils.Log("strChannelUniqueName is null.");
            }
            Config.BundleIdentifier = marker.GetPackageName();
            LogUtils.Log("BundleIdentifier is ", Config.BundleIdentifier);
        }
        Finish();
    }

    public override string ToError() => "InitSdk Error !";
}

/// <summary>Settles where the assets lie, now that the language is known for good.</summary>
[StepType(typeof(InitResPath), 0, Guide.MsgBoxType.Ok)]
public class InitResPath : EnvironmentStep
{
    public override void Start()
    {
        ResourceDefine.InitAllPath();
        AtlasManager.Ins.Init(ResourceDefine.UI_ATLAS_PATH, ResourceDefine.TEXTURES_PATH, ResourceDefine.FONT_ATLAS_PATH);
        Finish();
    }
}

/// <summary>Tells the platform that the game is here, and asks it for newer versions of the program.</summary>
[StepType(typeof(InitMobileSDK), 0, Guide.MsgBoxType.Ok)]
public class InitMobileSDK : EnvironmentStep
{
    private const float LONGEST_WAIT = 3f;

    private bool m_isAnswered;

    public override void Start()
    {
        SdkHelper.Ins.Marker.InitPlatformSDKEnvironment(Config.appid, Config.appkey, Config.gameId, "", Config.ChannelID ?? "", Config.debugModel);
        if (!Define.IsMobile)
        {
            OnCheckVersionUpdate("");
            return;
        }
        SdkHelper.Ins.Internal.CheckNewVersion(Config.ClientInstallUrl ?? "", OnCheckVersionUpdate);
        OnceTime.Get().Once(LONGEST_WAIT, () => OnCheckVersionUpdate("no answer"));
    }

    private void OnCheckVersionUpdate(string message)
    {
        if (!m_isAnswered)
        {
            m_isAnswered = true;
            LogUtils.Log("InitMobileSDK::OnCheckVersionUpdate message => ", message);
            Finish();
        }
    }
}

/// <summary>Reads which asset lies in which bundle, after the update has brought the newest ones.</summary>
[StepType(typeof(InitAssetBundle), 0, Guide.MsgBoxType.ForceRetry)]
public class InitAssetBundle : EnvironmentStep
{
    public override void Start()
    {
        Guide.Ins.backPanel.ShowInfo(LaunchInfo.GetUdpateLangage("GameDataInit"));
        BundleHelper.KeyValue = BuildSettings.Get("ListKey");
        BundleHelper.IVValue = BuildSettings.Get("ListVector");
        BundleHelper.LoadResourceConfig(() => Finish(isGood: !BundleHelper.IsConfigDamaged));
    }

    public override string ToMessage() => LaunchInfo.GetUdpateLangage("ContentError");
}

/// <summary>Loads the texts of the language, then makes the design tables known.</summary>
[StepType(typeof(InitConfigEnv), 0, Guide.MsgBoxType.ForceRetry)]
public class InitConfigEnv : EnvironmentStep
{
    public override void Start()
    {
        string folder = ResourceDefine.LANGUAGE_PATH;
        TextManager.Ins.Init(folder + "UiString", folder + "SystemString", folder + "TaskString", folder + "Filter", () =>
        {
            if (!TextManager.Ins.IsIncomplete)
            {
                SerializerManager.Ins.Load();
            }
            Finish(isGood: !TextManager.Ins.IsIncomplete);
        });
    }

    public override string ToMessage() => LaunchInfo.GetUdpateLangage("ContentError");
}

/// <summary>Loads the player's settings, and starts the sound system with them.</summary>
[StepType(typeof(InitSettingEnv), 0, Guide.MsgBoxType.Ok)]
public class InitSettingEnv : EnvironmentStep
{
    public override void Start() => SerializerManager.Ins.GetSerializerAsync(ResourceDefine.SERIALIZER_PATH + "Sound", (_, table, _) =>
    {
        SettingManager setting = API.Setting;
        setting.Init();
        SoundSystem.Ins.Init(setting.musicState, setting.musicVolume, setting.soundState, setting.soundVolume, CameraManager.Ins.uICamera, table as ISoundSerializer);
        Finish();
    });
}

/// <summary>Starts the scripts and the hot patches. When those fail, the launch does not go on.</summary>
[StepType(typeof(InitxLuaEnv), 0, Guide.MsgBoxType.Ok)]
public class InitxLuaEnv : EnvironmentStep
{
    public override void Start()
    {
        XLuaManager.Ins.InitLuaEnv();
        if (XLuaManager.Ins.CheckHotfix())
        {
            // After declining, the player stays here and can still read the reason.
            string problem = LaunchInfo.GetUdpateLangage("HotfixError");
            Guide.Ins.backPanel.ShowInfo(problem.Replace('\n', ' '));
            Guide.Ins.messageBox.ShowMBox((int)Guide.MsgBoxType.OkCannel, problem, App.Quit, null);
            return;
        }
        Finish();
    }
}

/// <summary>Tells the panels where their templates are.</summary>
[StepType(typeof(InitGuiEnv), 0, Guide.MsgBoxType.Ok)]
public class InitGuiEnv : EnvironmentStep
{
    public override void Start()
    {
        GuiHelper.Ins.SetPrefabPath(ResourceDefine.UIPATH);
        Finish();
    }
}

/// <summary>Prepares the shaders that the game is going to need. That takes a moment; the launch does not include this step by itself.</summary>
[StepType(typeof(PreLoadAssets), 0, Guide.MsgBoxType.Ok)]
public class PreLoadAssets : EnvironmentStep
{
    public override void Start()
    {
        BundleHelper.LoadShaderBundle();
        Finish();
    }
}
