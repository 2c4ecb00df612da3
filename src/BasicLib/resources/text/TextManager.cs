using System.Globalization;

namespace Velmora.Lanuch.Manager;

/// <summary>
/// All texts that players read, by key, and the filter for what they write themselves. A key without a text is its own text.
/// The tables are replaced as a whole, so texts can be read while another language loads.
/// </summary>
public partial class TextManager : Singler<TextManager>, ISingler
{
    private Dictionary<int, string> m_uiStringDict = [];
    private Dictionary<int, string> m_systemStringDict = [];
    private Dictionary<int, string> m_taskStringDict = [];
    private ContentCheck? m_filterCheck;

    public virtual void OnInit()
    {
    }

    public string GetUIString(string key) => GetString(m_uiStringDict, key);

    /// <summary>The text with the arguments in its places: "{0}" takes the first one as it is, "{0:>}" takes it as a key and puts that text into the array.</summary>
    public string GetUIString(string key, string[]? args) => GetString(m_uiStringDict, key, args);

    public string GetSysString(string key) => GetString(m_systemStringDict, key);

    /// <inheritdoc cref="GetUIString(string,string[])"/>
    public string GetSysString(string key, string[]? args) => GetString(m_systemStringDict, key, args);

    public string GetTaskString(string key) => GetString(m_taskStringDict, key);

    /// <inheritdoc cref="GetUIString(string,string[])"/>
    public string GetTaskString(string key, string[]? args) => GetString(m_taskStringDict, key, args);

    /// <summary>The text with a "*" for each character of a word that nobody is to read. Any thread may call.</summary>
    public string GetFilterValue(string txt) => m_filterCheck?.SensitiveWordsReplace(txt, '*') ?? txt;

    public bool FindSensitiveWords(string txt) => m_filterCheck?.IsSensitiveWords(txt) ?? false;

    public void ClearAllData()
    {
        m_uiStringDict = [];
        m_systemStringDict = [];
        m_taskStringDict = [];
        m_filterCheck = null;
    }

    private static string GetString(Dictionary<int, string> dictionary, string key) =>
        string.IsNullOrEmpty(key) ? key : dictionary.GetValueOrDefault(StringHash.Of(key), key);

    private string GetString(Dictionary<int, string> dictionary, string key, string[]? args)
    {
        if (string.IsNullOrEmpty(key) || !dictionary.TryGetValue(StringHash.Of(key), out string? text))
        {
            return key;
        }
        if (args is null or [])
        {
            return text;
        }
        if (text.Contains(":>", StringComparison.Ordinal))
        {
            for (int i = 0; i < args.Length; i++)
            {
                if (text.Contains($"{{{i}:>", StringComparison.Ordinal))
                {
                    args[i] = GetString(args[i]);
                }
            }
        }
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, args);
        }
        catch (FormatException failure)
        {
            LogUtils.Error(key, "-->", args.Length.ToString(CultureInfo.InvariantCulture), "--->", failure.ToString());
            return "";
        }
    }

    /// <summary>The text of a key that may stand in the UI or in the system table.</summary>
    private string GetString(string key)
    {
        string text = GetUIString(key);
        return ReferenceEquals(text, key) ? GetSysString(key) : text;
    }
}
