namespace GameLogic.Data;

/// <summary>Where each kind of asset lies. Callers put a name right behind; scripts may set another place.</summary>
public static class ResourceDefine
{
#pragma warning disable CS8618 // The launch calls InitAllPath before anybody asks for an asset.
    public static string TEXTURES_PATH { get; set; }

    public static string SERIALIZER_PATH { get; set; }

    public static string CONFIG_PATH { get; set; }

    public static string FONT_ATLAS_PATH { get; set; }

    public static string LANGUAGE_PATH { get; set; }

    public static string LANGUAGE_TEX_PATH { get; set; }

    public static string UIPATH { get; set; }

    public static string UI_SUB_PATH { get; set; }

    public static string UI_ATLAS_PATH { get; set; }

    public static string XMLEX_PATH { get; set; }

    public static string LUA_ROOT_PATH { get; set; }

    public static string LUA_ROOT_MODULE { get; set; }

    public static string LUA_GLOBAL_PATH { get; set; }

    public static string LUA_SCENE_SERVICE_PATH { get; set; }

    public static string LUA_DATA_SERVICE_PATH { get; set; }

    public static string LUA_MANAGER_PATH { get; set; }

    public static string LUA_XLUA_HOTFIX_PATH { get; set; }
#pragma warning restore CS8618

    /// <summary>Only scripts set it.</summary>
    public static string? SPINE_PATH { get; set; }

    /// <summary>Sets all of them. The languages' folders are those of the language that the launch has chosen.</summary>
    public static void InitAllPath()
    {
        InitSinglPath();
        InitResourcePath();
        InitXmlPath();
    }

    private static void InitSinglPath()
    {
        TEXTURES_PATH = "Textures/";
        SERIALIZER_PATH = "Config/Xml/";
        CONFIG_PATH = "Config/";
    }

    private static void InitResourcePath()
    {
        string folder = $"Languages/{Language.LanguageVersion}/";
        FONT_ATLAS_PATH = folder + "Font/";
        LANGUAGE_PATH = folder + "Language/";
        LANGUAGE_TEX_PATH = folder + "Textures/LanguageTex/";
    }

    private static void InitXmlPath()
    {
        UIPATH = "Prefabs/UI/UIPanel/";
        UI_SUB_PATH = "Prefabs/UI/SubPanel/";
        UI_ATLAS_PATH = "Prefabs/UI/UIAtlas/";
        XMLEX_PATH = "Config/ExtendsXml/";
        LUA_ROOT_PATH = "Config/";
        LUA_ROOT_MODULE = LUA_ROOT_PATH + "Lua/Module/";
        LUA_GLOBAL_PATH = LUA_ROOT_PATH + "Lua/Global/";
        LUA_SCENE_SERVICE_PATH = LUA_ROOT_PATH + "Lua/Scene/";
        LUA_DATA_SERVICE_PATH = LUA_ROOT_PATH + "Lua/Data/";
        LUA_MANAGER_PATH = LUA_ROOT_PATH + "Lua/Manager/";
        LUA_XLUA_HOTFIX_PATH = LUA_ROOT_PATH + "Lua/XLuaHotfix/";
    }
}
