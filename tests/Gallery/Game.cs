using System.Numerics;
using GameLogic.Client;
using GameLogic.Data;
using GameLogic.UI;
using GameLogic.UI.Kit;
using Launch;
using Velmora.BasicLib.Defines;
using Velmora.BasicLib.Utils;
using Velmora.Engine;
using Velmora.Lanuch.Manager;
using Language = Launch.Language;

namespace Velmora.Gallery;

/// <summary>As much of the game as its panels need.</summary>
internal static class Game
{
    public static void Begin(Language.LanguageType language)
    {
        Define.Init(isEditor: false, Define.Platform.ANDROID, isLogEnable: false);
        Language.LanguageVersion = language;
        (Config.LocalVersion, LaunchInfo.LocalAssetVersion) = ("1.0.0", 1);
        ResolutionUtils.SetResolution(new Vector2(1080f, 1920f), default, default, default);
        ResourceDefine.InitAllPath();
        AtlasManager.Ins.Init(ResourceDefine.UI_ATLAS_PATH, ResourceDefine.TEXTURES_PATH, ResourceDefine.FONT_ATLAS_PATH);
        string texts = ResourceDefine.LANGUAGE_PATH;
        TextManager.Ins.Init(texts + "UiString", texts + "SystemString", texts + "TaskString", texts + "Filter", null);
        SceneObject.Instantiate(Importers.Template("Interface", "<Interface/>"));
        XLuaManager.Ins.InitLuaEnv();
        API.Sdk.Load();
        if (!Preferences.Has(SettingManager.KEYWORD_GRAPHIC_QUALITY))
        {
            // As a new player sees it.
            Preferences.SetInt(SettingManager.KEYWORD_GRAPHIC_QUALITY, GameGraphicQuality.HIGH_QUALITY);
        }
        API.Setting.Init();
        API.Camera.uICamera!.Background = Color.Hex("#0E2A33");
    }

    /// <summary>Begins in the scene of the fights, which is there some frames later, with the same chances each time.</summary>
    public static void BeginFight()
    {
        Chance.Seed(1);
        Begin(Language.LanguageType.English);
        API.Camera.uICamera!.Background = null;
        Scene.LoadAsync("Resources/Scenes/Map");
    }
}
