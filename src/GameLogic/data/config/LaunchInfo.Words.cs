namespace Launch;

// The words of the launch: the only texts in the player's language before the text tables are loaded.
public static partial class LaunchInfo
{
    public static Dictionary<string, string> mWordsDict { get; } = [];

    /// <summary>The text for the key, or the key itself when there is none.</summary>
    public static string GetUdpateLangage(string key) => mWordsDict.GetValueOrDefault(key, key);

    public static void ClearWords() => mWordsDict.Clear();

    /// <summary>Adds the lines "key=text"; "[n]" in a text is a line break.</summary>
    public static void SetWordsInfo(string? text)
    {
        if (!string.IsNullOrEmpty(text))
        {
            GameUtils.ReadString(text, mWordsDict);
        }
    }
}
