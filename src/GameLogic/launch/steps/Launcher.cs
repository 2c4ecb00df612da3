using System.Numerics;
using Launch.Lua;

namespace Launch;

/// <summary>The first thing that runs: prepares the device and the framework, then hands over to the launch and goes.</summary>
public class Launcher : Component
{
    private const int DEFAULT_QUALITY = GameGraphicQuality.HIGH_QUALITY;

#if DEBUG
    private const bool m_enabelLog = true;
#else
    private const bool m_enabelLog = false;
#endif

    public int frameRate = 30;

    /// <summary>The size for which the screens are designed.</summary>
    public Vector2 standardResolution = new(1080f, 1920f);

    // How many pixels the game is drawn with at most, by the quality that the player has set.
    public Vector2 lowResolution = new(576f, 1024f);
    public Vector2 midResolution = new(720f, 1280f);
    public Vector2 highResolution = new(1152f, 1600f);

    public Camera? uiCamera;

    protected override void Start()
    {
        Time.TargetFrameRate = frameRate;
        Define.Init(isEditor: false, Define.Platform.ANDROID, m_enabelLog);
        Guide.Ins.backPanel.OnShow();
        InitBugly.Ins.InitBuglySDK();
        SdkHelper.Ins.Load();
        UmengServiceManager.Instance.Collect(UmengColloct.GAME_LAUNCH);
        AllocUtils.Init(new HashSet<string> { typeof(Define).Assembly.GetName().Name!, typeof(Launcher).Assembly.GetName().Name! });
        Language.Init(LocalDefine.Config);
        ReadVersion();
        ReadAddresses();
        SetResolution();
        Guide.Ins.backPanel.SetVersion(StringUtils.ToStringNonAlloc(LaunchInfo.LocalAssetVersion));
        Destroy(SceneObject);
        GuideManager.Ins.StartGuide();
    }

    /// <summary>Reads "resource version|the same as a number|version of the program|number of the packaged assets".</summary>
    private static void ReadVersion()
    {
        TextAsset? record = AssetSystem.Ins.LoadAsset<TextAsset>(LocalDefine.Version);
        string text = record == null ? "" : record.Text.Trim();
        AssetSystem.Ins.UnloadAsset(LocalDefine.Version);
        if (text.Length == 0)
        {
            Config.LocalVersion = "";
            return;
        }
        if (text.Split('|') is [string version, string number, string installed, string assets, ..])
        {
            Config.LocalVersion = version;
            Config.LocalNumberVersion = StringUtils.IntParse(number, 0);
            Config.InstallationVersion = installed;
            LaunchInfo.LocalAssetVersion = StringUtils.IntParse(assets, 0);
        }
        LogUtils.Log("Version : ", text, " Channel : ", LaunchInfo.GetVersion, " Asset : ", LaunchInfo.LocalAssetVersion.ToString(), " Device Id : ", Device.Model);
    }

    /// <summary>Reads where the update servers are. The version of the program is part of each address.</summary>
    private static void ReadAddresses()
    {
        Config.SetUpdaterAddress(AssetSystem.Ins.LoadAsset<TextAsset>(LocalDefine.Login));
        AssetSystem.Ins.UnloadAsset(LocalDefine.Login);
    }

    private void SetResolution()
    {
        if (!Preferences.Has(SettingManager.KEYWORD_GRAPHIC_QUALITY))
        {
            // Stored explicitly, since the settings screen has another default and would show the wrong quality.
            Preferences.SetInt(SettingManager.KEYWORD_GRAPHIC_QUALITY, DEFAULT_QUALITY);
        }
        ResolutionUtils.SetResolution(standardResolution, lowResolution, midResolution, highResolution);
        switch (Preferences.GetInt(SettingManager.KEYWORD_GRAPHIC_QUALITY))
        {
            case GameGraphicQuality.MIDDLE_QUALITY:
                ResolutionUtils.UseMiddleResolution();
                break;
            case GameGraphicQuality.HIGH_QUALITY:
                ResolutionUtils.UseHighResolution();
                break;
            default:
                ResolutionUtils.UseLowResolution();
                break;
        }
        ResolutionUtils.InitUiCamera(uiCamera);
    }
}
