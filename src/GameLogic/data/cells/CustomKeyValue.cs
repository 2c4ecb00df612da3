using System.Globalization;

namespace GameLogic.Data;

/// <summary>A value with parts of its own that is written in one cell of a table.</summary>
public abstract class CustomKeyValue
{
    /// <summary>
    /// Takes over what the text says. What is no number counts as 0, and a text that is too short changes nothing;
    /// in both cases the answer is false. An empty text is fine and changes nothing either.
    /// </summary>
    public abstract bool SetValue(string strValue);

    public static string FirstCharacterToLower(string s) =>
        s.Length > 0 && char.IsUpper(s[0]) ? char.ToLowerInvariant(s[0]) + s[1..] : s;

    /// <summary>Makes one T of each part that is not empty; false when one of them could not be read.</summary>
    protected static bool ReadAll<T>(string text, char separator, Func<T, string, bool> read, out T[] values) where T : new()
    {
        string[] parts = StringUtils.Split(text, separator, StringSplitOptions.RemoveEmptyEntries);
        values = new T[parts.Length];
        bool isRead = true;
        for (int i = 0; i < parts.Length; i++)
        {
            isRead &= read(values[i] = new T(), parts[i]);
        }
        return isRead;
    }

    /// <summary>The part as a number or as the text that it is. What is no number counts as 0, and the answer is false.</summary>
    internal static bool Read<T>(string part, out T value) where T : IParsable<T>
    {
        bool isRead = T.TryParse(part, CultureInfo.InvariantCulture, out T? read);
        value = read!;
        return isRead;
    }
}
