namespace Launch;

/// <summary>The language that the client speaks. It is chosen at the start and decides the folders of all texts.</summary>
public static class Language
{
    /// <summary>Where the player's choice is kept.</summary>
    public const string LanguageKey = "tovu_Language";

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

    /// <summary>The languages that come with the client. The first one is used instead of any other.</summary>
    public static List<LanguageType> Languages { get; } = [LanguageType.China, LanguageType.English];

    /// <summary>The folder with the words of the launch.</summary>
    public static string Config_Path { get; private set; } = "";

    /// <summary>The language in use.</summary>
    public static LanguageType LanguageVersion { get; set; }

    /// <summary>The language that is wanted, whether the client has it or not.</summary>
    public static LanguageType sysLanguageVersion { get; set; }

    /// <summary>What players read where this build is sold.</summary>
    public static LanguageType defaultLanguage => Config.Area switch
    {
        Config.EnumArea.Area_Taiwan => LanguageType.Taiwan,
        Config.EnumArea.Area_Korea => LanguageType.Korea,
        Config.EnumArea.Area_Japan => LanguageType.Japan,
        Config.EnumArea.Area_Europe or Config.EnumArea.Area_SoutheastAsia or Config.EnumArea.Area_Internet => LanguageType.English,
        _ => LanguageType.China,
    };

    /// <summary>Chooses the language and loads the words of the launch from the folder.</summary>
    public static void Init(string path)
    {
        Config_Path = path;
        int stored = Preferences.GetInt(LanguageKey, -1);
        sysLanguageVersion = stored == -1 ? defaultLanguage : (LanguageType)stored;
        LanguageVersion = GetLocalLanguagePath(sysLanguageVersion);
        LogUtils.Log("current language version : ", LanguageVersion.ToString(), " languageCode = ", stored.ToString(), " sysLanguageVersion = ", sysLanguageVersion.ToString());
        Load(sysLanguageVersion);
    }

    public static void Load(LanguageType language)
    {
        string name = GetLocalLanguagePath(language).ToString();
        string path = Config_Path + name;
        TextAsset? words = AssetSystem.Ins.LoadAsset<TextAsset>(path);
        if (words != null)
        {
            LaunchInfo.ClearWords();
            LaunchInfo.SetWordsInfo(words.Text);
        }
        else
        {
            LogUtils.Error("Language::Load lan = ", name, " failed.");
        }
        AssetSystem.Ins.UnloadAsset(path);
    }

    /// <summary>The language itself when it comes with the client, or else the one in its place.</summary>
    public static LanguageType GetLocalLanguagePath(LanguageType language) => Languages.Contains(language) ? language : Languages[0];

    /// <summary>Uses the wanted language when the server lists it, even if the client came without it.</summary>
    public static void CorrectLanguageType(IReadOnlyDictionary<int, string> languages)
    {
        if (languages.ContainsKey((int)sysLanguageVersion))
        {
            LanguageVersion = sysLanguageVersion;
        }
    }

    /// <summary>Keeps the player's choice, which takes full effect at the next start; false when it is the present language.</summary>
    public static bool SetLanguageType(LanguageType language)
    {
        LogUtils.Error("SetLanguageType = ", ((int)language).ToString(), " LanguageVersion = ", LanguageVersion.ToString());
        if (language == LanguageVersion)
        {
            return false;
        }
        Preferences.SetInt(LanguageKey, (int)language);
        LanguageVersion = language;
        LogUtils.Warning("SetLanguageType stored ", Preferences.GetInt(LanguageKey).ToString());
        return true;
    }

    public static string GetLanguageVersion() => LanguageVersion.ToString();

    /// <summary>Always -1: the choice does not ask the system.</summary>
    public static int GetSystemLanguage() => -1;

    public static LanguageType GetAndroidLanguge(string locale) => locale switch
    {
        "zh_CN" => LanguageType.China,
        "ru_RU" => LanguageType.Russia,
        "th_TH" => LanguageType.Thailand,
        "zh_TW" => LanguageType.Taiwan,
        "ko_KR" => LanguageType.Korea,
        "ja_JP" => LanguageType.Japan,
        "id_ID" => LanguageType.Indonesia,
        "vi_VN" => LanguageType.Vietnam,
        _ => LanguageType.English,
    };

    public static string GetShortLanguage(LanguageType language) => language switch
    {
        LanguageType.China => "cn",
        LanguageType.Russia => "ru",
        LanguageType.Thailand => "th",
        LanguageType.Taiwan => "tw",
        LanguageType.Korea => "ko",
        LanguageType.Japan => "ja",
        LanguageType.Indonesia => "id",
        _ => "en",
    };

    public static string GetDownloadCountryName() => LanguageVersion switch
    {
        LanguageType.China when Config.bInternational => "china",
        LanguageType.English when Config.bInternational => "english",
        _ => "",
    };
}
