using System.Globalization;

namespace Velmora.Robot;

/// <summary>Why a step does not hold, or not yet.</summary>
internal sealed class Fault(string what) : Exception(what);

/// <summary>A line of a step file, taken word by word. A name with blanks in it stands in quotes.</summary>
internal sealed class Step(string line)
{
    private string _rest = line.Trim();

    public bool IsAtEnd => _rest.Length == 0;

    public string Word(string what)
    {
        char end = _rest.StartsWith('"') ? '"' : ' ';
        int start = end == '"' ? 1 : 0;
        int stop = _rest.IndexOf(end, start);
        string word = stop < 0 ? _rest[start..] : _rest[start..stop];
        _rest = stop < 0 ? "" : _rest[(stop + 1)..].TrimStart();
        return word.Length > 0 ? word : throw new Fault($"the step lacks {what}");
    }

    public float Number(string what)
    {
        string word = Word(what);
        return float.TryParse(word, CultureInfo.InvariantCulture, out float number) ? number : throw new Fault($"'{word}' is no number");
    }

    public float Number(float otherwise) => IsAtEnd ? otherwise : Number("a number");

    /// <summary>All that is left, blanks included.</summary>
    public string Text() => _rest;
}
