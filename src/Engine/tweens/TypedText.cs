using System.Text;

namespace Velmora.Engine;

/// <summary>
/// A text that appears letter by letter. Tags like <c>&lt;b&gt;</c> come and go whole, and those still open are
/// closed behind the last letter, so every stage is valid markup.
/// </summary>
internal sealed class TypedText(string text, Action<string> show)
{
    private readonly StringBuilder _shown = new();
    private readonly Stack<Range> _open = new();
    private int _letters = -1;

    public int Length { get; } = Count(text);

    public void Show(float letters)
    {
        int count = Math.Clamp((int)letters, 0, Length);
        if (count != _letters)
        {
            _letters = count;
            show(count == Length ? text : Beginning(count));
        }
    }

    private static int Count(string text)
    {
        int letters = 0;
        for (int at = 0; at < text.Length;)
        {
            at += StepAt(text, at, out bool isTag);
            letters += isTag ? 0 : 1;
        }
        return letters;
    }

    private string Beginning(int letters)
    {
        _shown.Clear();
        _open.Clear();
        for (int at = 0; letters > 0;)
        {
            int step = StepAt(text, at, out bool isTag);
            if (!isTag)
            {
                letters--;
            }
            else if (text[at + 1] == '/')
            {
                _open.TryPop(out _);
            }
            else
            {
                int nameEnd = text.AsSpan(at + 1).IndexOfAny("=> ");
                _open.Push(new Range(at + 1, at + 1 + nameEnd));
            }
            _shown.Append(text, at, step);
            at += step;
        }
        while (_open.TryPop(out Range name))
        {
            _shown.Append("</").Append(text.AsSpan(name)).Append('>');
        }
        return _shown.ToString();
    }

    /// <summary>The length of the letter or of the whole tag that begins here. A tag that stands for something seen counts as a letter.</summary>
    private static int StepAt(string text, int at, out bool isTag)
    {
        int length = Markup.LengthOfTag(text.AsSpan(at), out bool isSeen);
        isTag = length > 0 && !isSeen;
        return length > 0 ? length : char.IsHighSurrogate(text[at]) && at + 1 < text.Length ? 2 : 1;
    }
}
