using System.Globalization;

namespace Launch;

/// <summary>Small helpers for the game and its scripts.</summary>
public static class GameUtils
{
    public const int TenThousand = 10000;
    public const int Thousand = 1000;
    public const int Million = 1000000;
    public const int TenMillion = 100000000;
    public const int Billion = 1000000000;

    /// <summary>Replaces the file's content.</summary>
    public static void WriteFile(string filePath, string data) => File.WriteAllText(filePath, data);

    /// <inheritdoc cref="WriteFile(string,string)"/>
    public static void WriteFile(string filePath, byte[] data) => File.WriteAllBytes(filePath, data);

    /// <summary>Adds the lines "key=text"; "[n]" in a text is a line break, and the first line of a key counts.</summary>
    public static void ReadString(string? strText, Dictionary<string, string> DictMap)
    {
        if (string.IsNullOrEmpty(strText))
        {
            LogUtils.Warning("Config error , not found TaskString text!");
            return;
        }
        foreach (string line in strText.Split(["\r\n", "\n"], StringSplitOptions.None))
        {
            if (line.Split('=', 2) is [{ Length: > 0 } key, { Length: > 0 } text] && !DictMap.TryAdd(key, text.Replace("[n]", "\n")))
            {
                LogUtils.Warning("the key is echo in local file!!! please check the key = ", key);
            }
        }
    }

    public static void OnErrorQuit() => App.Quit();

    /// <summary>A number that changes every five minutes; appended to an address it bypasses caches.</summary>
    public static string GetHttpReqPlus() => (DateTime.Now.Ticks / TimeSpan.FromMinutes(5).Ticks).ToString(CultureInfo.InvariantCulture);

    /// <summary>A duration in the player's language, from its largest unit on.</summary>
    /// <param name="time">In seconds.</param>
    public static string ConvertSecondToDate(long time)
    {
        (long days, long hours, long minutes, long seconds) = (time / 86400, time / 3600 % 24, time / 60 % 60, time % 60);
        string[] parts = [days.ToString(CultureInfo.InvariantCulture), $"{hours:00}", $"{minutes:00}", $"{seconds:00}"];
        int largest = Array.FindIndex([days, hours, minutes, seconds], static part => part >= 1);
        return largest < 0 ? time.ToString(CultureInfo.InvariantCulture) : TextManager.Ins.GetUIString($"TimeType{largest}_ResourceBlock", parts[largest..]);
    }

    /// <summary>A large amount in few letters, as the player's language counts: 15000 is 1.5 times ten thousand, or 15k.</summary>
    public static string CurrencyToString(long value)
    {
        if (Language.LanguageVersion == Language.LanguageType.China)
        {
            return value < TenThousand ? value.ToString(CultureInfo.InvariantCulture)
                : value < TenMillion ? TextManager.Ins.GetUIString("UIStrWan", [Scaled(value, TenThousand)])
                : TextManager.Ins.GetUIString("UIStrYi", [Scaled(value, TenMillion)]);
        }
        return value < Thousand ? value.ToString(CultureInfo.InvariantCulture)
            : value < Million ? Scaled(value, Thousand) + "k"
            : value < Billion ? Scaled(value, Million) + "m"
            : Scaled(value, Billion) + "b";
    }

    /// <summary>Cuts the value after its first decimal.</summary>
    public static float KeepOnePointNum(float value) => MathF.Truncate(value * 10f) / 10f;

    private static string Scaled(long value, int unit) => KeepOnePointNum((float)value / unit).ToString(CultureInfo.InvariantCulture);
}
