using GameLogic.UI;
using Launch;

namespace GameLogic.Client;

/// <summary>What exists once and the whole game uses. Each is made when it is first asked for.</summary>
public static class API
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

    public static UpdateManager Update => UpdateManager.Ins;

    public static LateUpdateManager LateUpdate => LateUpdateManager.Ins;

    public static FixedUpdateManager FixedUpdate => FixedUpdateManager.Ins;

    public static PoolMgr Pool => PoolMgr.Ins;

    public static NextManager Next => Singler<NextManager>.Ins;

    public static TaskManager Task => TaskManager.Ins;

    public static TimeSystem Timer => TimeSystem.Ins;

    public static GuiHelper Gui => GuiHelper.Ins;

    public static UIService UIService => Singler<UIService>.Ins;

    public static CameraManager Camera => CameraManager.Ins;
}
