namespace GameLogic.Client;

/// <summary>Small facts of the whole game, and the account of the last login.</summary>
public static class GameDefine
{
    /// <summary>Slots 0 to 3 are for main skills, the last one for the weapon's skill.</summary>
    public const int PLAYER_SKILL_MAX_LENG = 5;

    /// <summary>How many lines of the chat are kept.</summary>
    public const int CHAT_MAX_LENG = 120;

    /// <summary>The initial capacity of the list for the main screen.</summary>
    public const int MAIN_CHAT_MAX_LENG = 12;

    public static readonly Color COLOR_ORANGE = new(1f, 140f / 255f, 0f, 1f);
    public static readonly Color EQUIP_DEFAULT_COLOR = new(59f / 255f, 232f / 255f, 253f / 255f, 1f);
    public static readonly Color SKILL_DEFAULT_COLOR = new(1f / 255f, 181f / 255f, 1f, 1f);
    public static readonly Color SKILL_SELECT_COLOR = new(126f / 255f, 127f / 255f, 1f, 1f);

    private const string IS_GUEST_LOGIN = "IS_GUEST_LOGIN";
    private const string ACCOUNT_KEY = "ACCOUNT_KEY";
    private const string PASSWORD_KEY = "PASSWORD_KEY";

    public static bool IsGuest() => Preferences.GetInt(IS_GUEST_LOGIN) == 1;

    /// <summary>1 is a guest, 0 a player with an account.</summary>
    public static void SetGuest(int value) => Preferences.SetInt(IS_GUEST_LOGIN, value);

    public static string GetAccount() => Preferences.GetString(ACCOUNT_KEY);

    public static void SetAccount(string userName) => Preferences.SetString(ACCOUNT_KEY, userName);

    public static string GetPassword()
    {
        // Old installations kept the password in the preferences, in plain text.
        if (Preferences.Has(PASSWORD_KEY))
        {
            SetPassword(Preferences.GetString(PASSWORD_KEY));
        }
        return Credentials.Get(PASSWORD_KEY) ?? "";
    }

    public static void SetPassword(string password)
    {
        Credentials.Set(PASSWORD_KEY, password);
        Preferences.Delete(PASSWORD_KEY);
    }
}
