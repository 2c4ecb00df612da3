namespace GameLogic.Client;

/// <summary>What <see cref="GameEvent"/> tells, each with the cells of its payload. Scripts know the events by number.</summary>
public enum GameEventId
{
    GM_COMMAND = 0,

    /// <summary>Enter another scene: SceneType, then what that scene wants.</summary>
    SCENE_SWITCH = 1,

    /// <summary>How far the loading is: float 0..1.</summary>
    LOAD_PROGRESS = 2,

    CHOOSE_SERVER = 3,

    /// <summary>int seconds, string text, delegate for the time-out.</summary>
    UPDATE_WAIT_POP_PANEL_CONTENT = 4,

    GUIDE_FINISHED = 5,
    BIRTH_LIFE_TIME_END = 6,
    MONSTER_CLEAN_FINISHED = 7,

    /// <summary>The next level stands: FightMapType, int gate level.</summary>
    LOADED_NEXT_LEVEL_FINISHED = 8,

    SHOW_BUFF_SELECT_PANEL = 9,

    /// <summary>The dead player starts the level again.</summary>
    RESET_LEVEL = 10,

    BAG_DATA_REFREASH = 11,

    /// <summary>A skill in a slot has another cooldown: object skill.</summary>
    SKILL_INFO_UPDATE = 12,

    SKILL_PROP_UPDATE_ALL = 13,

    /// <summary>A skill came into a slot: object skill.</summary>
    SKILL_INFO_ADD = 14,

    /// <summary>A skill left its slot: int64 id of the main skill, int slot.</summary>
    SKILL_INFO_REMOVE = 15,

    /// <summary>Two slots changed places: int, int.</summary>
    SKILL_INFO_SWAP = 16,

    /// <summary>A copy of what SERVER_CLIENT_START_CD_SKILL brought.</summary>
    SKILL_CD_PLAY = 17,

    /// <summary>A copy of what SERVER_CLIENT_STOP_CD_SKILL brought.</summary>
    SKILL_CD_STOP = 18,

    /// <summary>Go from the town into a fight, with the payload that SCENE_SWITCH takes for it.</summary>
    LEAVE_MAIN_SCENE = 19,

    PLAYER_PROP_REFRESH = 20,

    /// <summary>int level.</summary>
    PLAYER_PROP_LEVEL_UP = 21,

    GOLD_EFFECT_FINISHED = 22,

    /// <summary>After the login the player's unit is there.</summary>
    CREATE_PLAYER = 23,

    PLAYER_DEAD_EVENT = 24,
    PLAYER_START_FIGHT = 25,
    PLAYER_END_FIGHT = 26,
    ENTER_NEXT_LEVEL = 27,
    CHAT_INFO = 28,
    MAIL_SINGLE_RECIVED = 29,

    /// <summary>int64 gold.</summary>
    GOLD_REFRESH_FINISHED = 30,

    MAIL_REFRESH = 31,
    OFFLINE_AWARD = 32,
    GAME_RESET = 33,

    /// <summary>string buff id.</summary>
    PLAYER_BUFF_REMOVE = 34,

    /// <summary>string buff id.</summary>
    PLAYER_BUFF_ADD = 35,

    /// <summary>string unit id.</summary>
    PLAYER_BUFF_CLEAR_ALL = 36,

    /// <summary>object monster.</summary>
    CREATE_BOSS = 37,

    /// <summary>int kind of the dialogue.</summary>
    DIALOGUE_FINISHED = 38,

    /// <summary>The connection to the game server is lost.</summary>
    DISCONNECT = 39,
}
