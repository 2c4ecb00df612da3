namespace Launch.Lua;

/// <summary>The events by which the game's makers learn how it is played.</summary>
public static class UmengColloct
{
    public const string GAME_LAUNCH = "GameLaunch";
    public const string GAME_LOAD_REMOTE_CONFIG = "GameLoadRemoteConfig";
    public const string GAME_ASSET_UPDATE_START = "GameAssetUpdateStart";
    public const string GAME_ASSET_UPDATE_END = "GameAssetUpdateEnd";
    public const string GAME_GUIDE_END = "GameGuideEnd";
    public const string GAME_ENTER_LOGIN_SCENE = "GameEnterLoginScene";
    public const string GAME_LOGIN_SUCCEED = "GameLoginSucceed";
    public const string GAME_CREATE_ROLE = "GameCrateRole";
    public const string GAME_EXIT_SCENE = "GameExitScene";
    public const string GAME_SHOW_UI = "GameShowUI";
    public const string GAME_ROLE_DEAD = "GameRoleDead";
    public const string GAME_LOGOUT = "Game_Logout";
    public const string GAME_SKILL_GROUP = "GameSkillGroup";
    public const string GAME_EQUIP_GROUP = "GameEquipGroup";
    public const string GAME_SKILL_BUY = "GameSkillBuy";
    public const string GAME_EQUIP_BUY = "GameEquipBuy";
}
