using GameLogic.Screens;
using GameLogic.UI;
using Launch;
using Launch.Lua;

namespace GameLogic.Client;

/// <summary>
/// What exists once and the whole game uses; each is made when it is first asked for. As a component it begins the game
/// when the launch has ended.
/// </summary>
public partial class API : Component
{
    public static GameEvent GameEvent => Singler<GameEvent>.Ins;

    public static AppEvent AppEvent => Singler<AppEvent>.Ins;

    public static NetEvent NetEvent => Singler<NetEvent>.Ins;

    public static SettingManager Setting => Singler<SettingManager>.Ins;

    public static SoundSystem Sound => SoundSystem.Ins;

    public static TextManager Text => TextManager.Ins;

    public static SerializerManager Serializer => SerializerManager.Ins;

    /// <summary>The numbers that hold for the whole game; null until the game has begun.</summary>
    public static GameConfig? Config => ConfigManager.Ins.gameConfig;

    public static AssetHelper Asset => AssetHelper.Ins;

    public static new UpdateManager Update => UpdateManager.Ins;

    public static new LateUpdateManager LateUpdate => LateUpdateManager.Ins;

    public static new FixedUpdateManager FixedUpdate => FixedUpdateManager.Ins;

    public static PoolMgr Pool => PoolMgr.Ins;

    public static NextManager Next => Singler<NextManager>.Ins;

    public static TaskManager Task => TaskManager.Ins;

    public static TimeSystem Timer => TimeSystem.Ins;

    public static GuiHelper Gui => GuiHelper.Ins;

    public static CommonUIHelper CommonUI => Singler<CommonUIHelper>.Ins;

    /// <summary>Shows what an item is.</summary>
    public static TipUtils Tip => Singler<TipUtils>.Ins;

    public static UIService UIService => Singler<UIService>.Ins;

    /// <summary>What the screens know of the player.</summary>
    public static DataService DataService => Singler<DataService>.Ins;

    public static SceneService SceneService => Singler<SceneService>.Ins;

    public static SceneManager Scene => SceneManager.Ins;

    public static SessionManager Session => SessionManager.Ins;

    public static CameraManager Camera => CameraManager.Ins;

    /// <summary>Runs the scripts.</summary>
    public static XLuaManager Lua => XLuaManager.Ins;

    /// <summary>What the platform does for the game.</summary>
    public static SdkHelper Sdk => SdkHelper.Ins;

    public static InitBugly Bugly => InitBugly.Ins;
}
