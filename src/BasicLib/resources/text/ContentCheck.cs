using System.Text;

namespace Velmora.BasicLib.Fitler;

/// <summary>Finds the words of a library in texts and masks them. What gets its text as an argument may be called from any thread.</summary>
public class ContentCheck
{
    public ContentCheck()
    {
    }

    public ContentCheck(WordsLibrary? library)
    {
        Library = library?.Library;
        if (Library is null)
        {
            LogUtils.Warning("敏感词库未初始化");
        }
    }

    public ContentCheck(WordsLibrary? library, string? text) : this(library)
    {
        Text = text;
        if (text is null)
        {
            LogUtils.Warning("检测文本不能为null");
        }
    }

    /// <summary>The text for the calls that bring none.</summary>
    public string? Text { private get; set; }

    public WordsLibrary.ItemTree? Library { private get; set; }

    public static string? SensitiveWordsReplace(WordsLibrary? library, string? text, char newChar) =>
        new ContentCheck(library).SensitiveWordsReplace(text, newChar);

    public static List<string>? FindSensitiveWords(WordsLibrary? library, string? text) => new ContentCheck(library, text).FindSensitiveWords();

    public string? SensitiveWordsReplace(char newChar) => SensitiveWordsReplace(OwnText(), newChar);

    public List<string>? FindSensitiveWords() => FindSensitiveWords(OwnText());

    /// <summary>The text with the character in the place of each one of a found word; without any, the very same text.</summary>
    public string? SensitiveWordsReplace(string? text, char newChar)
    {
        StringBuilder? masked = null;
        foreach ((int start, int end) in WordsCheck(text))
        {
            masked ??= new StringBuilder(text);
            for (int i = start; i < end; i++)
            {
                masked[i] = newChar;
            }
        }
        return masked?.ToString() ?? text;
    }

    public bool IsSensitiveWords(string? text) => WordsCheck(text).Any();

    /// <summary>The found words, each once; words that touch each other are one. Null when there are none.</summary>
    public List<string>? FindSensitiveWords(string? text)
    {
        List<string> words = [];
        int last = -1;
        foreach ((int start, int end) in WordsCheck(text))
        {
            string word = text![start..end];
            if (start == last)
            {
                words[^1] += word;
            }
            else
            {
                words.Add(word);
            }
            last = end;
        }
        return words.Count == 0 ? null : [.. words.Distinct()];
    }

    /// <summary>Where the found words begin and end. A longer word wins as long as the text goes on like it, even when it breaks off later.</summary>
    private IEnumerable<(int Start, int End)> WordsCheck(string? text)
    {
        if (Library is not { } root)
        {
            LogUtils.Warning("未设置敏感词库 词树");
            yield break;
        }
        WordsLibrary.ItemTree item = root;
        int start = 0;
        for (int i = 0; i < text?.Length; i++)
        {
            if (item.Find(text[i]) is not { } next)
            {
                // The next attempt begins one character after this one did.
                item = root;
                i = start++;
            }
            else if (next.IsEnd && (i + 1 == text.Length || next.Find(text[i + 1]) is null))
            {
                yield return (start, i + 1);
                item = root;
                start = i + 1;
            }
            else
            {
                item = next;
            }
        }
    }

    private string? OwnText()
    {
        if (Text is null)
        {
            LogUtils.Warning("未设置检测文本");
        }
        return Text;
    }
}
