using System.Globalization;
using System.Text;

namespace Velmora.Engine;

/// <summary>
/// Reads the tags of rich text: b, u, nobr, color=#RRGGBB, size=42, link=VALUE and, for a picture between the letters,
/// sprite=Atlas/Name. Whatever is no such tag, or closes what is not open, is text; what is never closed holds to the end.
/// The tag lt writes "&lt;", whatever follows.
/// </summary>
internal sealed class Markup
{
    private static readonly string[] s_names = ["b", "u", "nobr", "color", "size", "link", "sprite"];

    private const string LessThan = "<lt>";

    /// <summary>Stands in the text for a picture.</summary>
    private const char PicturePlace = '\uFFFC';

    private readonly StringBuilder _text = new();
    private readonly Stack<TextStyle>[] _open = [.. s_names.Select(static _ => new Stack<TextStyle>())];
    private TextStyle _style;

    /// <summary>Writes a text so that nothing in it is a tag.</summary>
    public static string Escape(string text) => text.Replace("<", LessThan, StringComparison.Ordinal);

    /// <summary>The length of the tag that the text begins with, or 0 when there is none.</summary>
    /// <param name="text">Not empty.</param>
    /// <param name="isSeen">Whether the tag stands for something that is seen: a picture, or "&lt;".</param>
    public static int LengthOfTag(ReadOnlySpan<char> text, out bool isSeen)
    {
        isSeen = text.StartsWith(LessThan);
        int end = text[0] == '<' ? text.IndexOf('>') : 0;
        if (isSeen || end < 2)
        {
            return isSeen ? LessThan.Length : 0;
        }
        int kind = Kind(text[1..end], out bool closes, out _);
        isSeen = kind >= 0 && s_names[kind] == "sprite" && !closes;
        return kind < 0 ? 0 : end + 1;
    }

    /// <summary>The text without its tags; their meaning goes into runs and links.</summary>
    public string Read(string source, TextStyle plain, List<TextRun> runs, List<string> links)
    {
        _text.Clear();
        Array.ForEach(_open, static stack => stack.Clear());
        _style = plain;
        runs.Add(new TextRun(0, plain));
        for (int at = 0; at < source.Length;)
        {
            if (source.AsSpan(at).StartsWith(LessThan))
            {
                _text.Append('<');
                at += LessThan.Length;
                continue;
            }
            int length = source[at] == '<' ? ReadTag(source.AsSpan(at), runs, links) : 0;
            if (length == 0)
            {
                _text.Append(source[at]);
                at++;
                continue;
            }
            at += length;
            BeginRun(runs, _style);
        }
        return _text.ToString();
    }

    private void BeginRun(List<TextRun> runs, TextStyle style)
    {
        if (runs[^1].Start == _text.Length)
        {
            runs.RemoveAt(runs.Count - 1);
        }
        runs.Add(new TextRun(_text.Length, style));
    }

    /// <summary>Takes in the tag that the text begins with; returns its length, or 0 when there is none.</summary>
    private int ReadTag(ReadOnlySpan<char> text, List<TextRun> runs, List<string> links)
    {
        int end = text.IndexOf('>');
        if (end < 2)
        {
            return 0;
        }
        ReadOnlySpan<char> tag = text[1..end];
        int kind = Kind(tag, out bool closes, out int equals);
        ReadOnlySpan<char> value = closes || equals < 0 ? default : tag[(equals + 1)..].Trim('"');
        return kind >= 0 && (closes ? Close(kind) : Open(kind, equals >= 0, value, runs, links)) ? end + 1 : 0;
    }

    private static int Kind(ReadOnlySpan<char> tag, out bool closes, out int equals)
    {
        closes = tag[0] == '/';
        equals = tag.IndexOf('=');
        ReadOnlySpan<char> name = closes ? tag[1..] : equals < 0 ? tag : tag[..equals];
        for (int kind = 0; kind < s_names.Length; kind++)
        {
            if (name.Equals(s_names[kind], StringComparison.OrdinalIgnoreCase))
            {
                return kind;
            }
        }
        return -1;
    }

    private bool Open(int kind, bool hasValue, ReadOnlySpan<char> value, List<TextRun> runs, List<string> links)
    {
        TextStyle before = _style;
        switch (s_names[kind])
        {
            case "b" when !hasValue:
                _style.IsBold = true;
                break;
            case "u" when !hasValue:
                _style.IsUnderlined = true;
                break;
            case "nobr" when !hasValue:
                _style.StaysTogether = true;
                break;
            case "color" when Color.TryParse(value, out Color color):
                _style.Color = color;
                break;
            case "size" when float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out float size) && size is > 0f and <= 500f:
                _style.Size = size;
                break;
            case "link" when hasValue:
                _style.Link = links.Count;
                links.Add(value.ToString());
                break;
            case "sprite" when SpriteSheet.FindSprite(value.ToString()) is { IsDestroyed: false } picture:
                BeginRun(runs, _style with { Picture = picture });
                _text.Append(PicturePlace);
                break;
            default:
                return false;
        }
        _open[kind].Push(before);
        return true;
    }

    // Tags may close in another order than they were opened in, so each gives back only what it changed.
    private bool Close(int kind)
    {
        if (!_open[kind].TryPop(out TextStyle before))
        {
            return false;
        }
        switch (s_names[kind])
        {
            case "b":
                _style.IsBold = before.IsBold;
                break;
            case "u":
                _style.IsUnderlined = before.IsUnderlined;
                break;
            case "nobr":
                _style.StaysTogether = before.StaysTogether;
                break;
            case "color":
                _style.Color = before.Color;
                break;
            case "size":
                _style.Size = before.Size;
                break;
            case "link":
                _style.Link = before.Link;
                break;
        }
        return true;
    }
}
