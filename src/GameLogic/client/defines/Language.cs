namespace GameLogic.Client;

/// <summary>
/// The language as scripts know and choose it. The folders of texts follow the launch's own choice, <see cref="Launch.Language"/>.
/// </summary>
public static class Language
{
    /// <summary>Where the player's choice is kept.</summary>
    public const string LANGUAGEKEY = "zalp_Language";

    /// <summary>The languages on offer. The first one is used instead of any other.</summary>
    public static readonly LanguageType[] s_languages = [LanguageType.China, LanguageType.English];

    /// <summary>The language in use.</summary>
    public static LanguageType LanguageVersion { get; set; }

    /// <summary>The language that is wanted, whether it is on offer or not.</summary>
    public static LanguageType s_sysLanguageVersion { get; set; }

    /// <summary>Takes up the player's choice of an earlier run.</summary>
    public static void Init(string path)
    {
        int stored = Preferences.GetInt(LANGUAGEKEY, -1);
        if (stored != -1)
        {
            s_sysLanguageVersion = (LanguageType)stored;
        }
        LanguageVersion = GetLocalLanguagePath(s_sysLanguageVersion);
        Log.Warning($"current language version : {LanguageVersion} languageCode = {stored} sysLanguageVersion = {s_sysLanguageVersion}");
        Load(s_sysLanguageVersion);
    }

    /// <summary>For scripts to replace, when they have texts of their own.</summary>
    public static void Load(LanguageType type)
    {
    }

    public static LanguageType GetLocalLanguagePath(LanguageType sysLang) => s_languages.Contains(sysLang) ? sysLang : s_languages[0];

    /// <summary>Keeps the player's choice; false when it is the present language.</summary>
    public static bool SetLanguageType(int language)
    {
        Log.Warning($"SetLanguageType = {language} LanguageVersion = {LanguageVersion}");
        if (language == (int)LanguageVersion)
        {
            return false;
        }
        Preferences.SetInt(LANGUAGEKEY, language);
        LanguageVersion = (LanguageType)language;
        LogUtils.Log("SetLanguageType stored ", Preferences.GetInt(LANGUAGEKEY).ToString());
        return true;
    }

    /// <summary>Uses the wanted language when it is in the list.</summary>
    public static void CorrectLanguageType(IReadOnlyDictionary<int, string> languageDic)
    {
        if (languageDic.ContainsKey((int)s_sysLanguageVersion))
        {
            LanguageVersion = s_sysLanguageVersion;
        }
    }

    public static LanguageType GetAndroidLanguge(string locale) => (LanguageType)Launch.Language.GetAndroidLanguge(locale);

    public static string GetShortLanguage(LanguageType type) => Launch.Language.GetShortLanguage((Launch.Language.LanguageType)type);

    public static string GetLanguageVersion() => LanguageVersion.ToString();

    /// <summary>Always -1: the choice does not ask the system.</summary>
    public static int GetSystemLanguage() => -1;

    /// <summary>For scripts to replace, where a platform wants to know the language.</summary>
    public static void SetSDKLanguage(int lan)
    {
    }

    public static string GetDownloadCountryName() => "";
}

/// <summary>The same numbers as the launch's.</summary>
public enum LanguageType
{
    China,
    English,
    Russia,
    NorthAmerica,
    Thailand,
    Taiwan,
    Korea,
    Japan,
    Indonesia,
    Vietnam,
}
