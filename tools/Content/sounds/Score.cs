namespace Velmora.Content.Sounds;

/// <summary>
/// Reads notes as they are written in recipes: bars with "|" between them, whose words share the bar's time evenly.
/// </summary>
/// <param name="bar">The length of a bar in seconds.</param>
internal sealed class Score(double bar)
{
    // What has no pitch in the notes is tuned to the key that all music here shares.
    private const double Drum = 110;

    /// <summary>The notes of the text, which begins with a bar of the piece and is repeated up to another one.</summary>
    public List<Note> Read(string text, int first, int last)
    {
        List<string[]> bars = ReadBars(text);
        List<Note> notes = [];
        for (int i = first; i <= last; i++)
        {
            string[] words = bars[(i - first) % bars.Count];
            for (int j = 0; j < words.Length; j++)
            {
                double length = bar / words.Length;
                Add(notes, words[j], (i - 1) * bar + j * length, length);
            }
        }
        return notes;
    }

    private static List<string[]> ReadBars(string text)
    {
        List<string[]> bars = [];
        foreach (string written in text.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            if (written[0] != '%')
            {
                bars.Add(written.Split((char[])[' ', '\n', '\r', '\t'], StringSplitOptions.RemoveEmptyEntries));
                continue;
            }
            // "%" is the bar before once more, "%4" the last four.
            int count = written.Length == 1 ? 1 : int.TryParse(written[1..], out int number) ? number : 0;
            if (count < 1 || count > bars.Count)
            {
                throw new FormatException($"'{written}' repeats what is not there.");
            }
            bars.AddRange(bars[^count..]);
        }
        return bars.Count > 0 ? bars : throw new FormatException("there is no bar.");
    }

    private static void Add(List<Note> notes, string word, double at, double length)
    {
        if (word == "-")
        {
            // Whatever ended just here is held on.
            for (int i = notes.Count - 1; i >= 0 && notes[i].At + notes[i].Length > at - 1e-6; i--)
            {
                notes[i] = notes[i] with { Length = notes[i].Length + length };
            }
        }
        else if (word.Contains('_'))
        {
            string[] parts = word.Split('_');
            for (int i = 0; i < parts.Length; i++)
            {
                Add(notes, parts[i], at + i * length / parts.Length, length / parts.Length);
            }
        }
        else if (word != ".")
        {
            (string names, double strength) = word.StartsWith('(') ? (word.Trim('(', ')'), 0.4) : word.EndsWith('!') ? (word[..^1], 1.0) : (word, 0.7);
            foreach (string name in names.Split('+'))
            {
                notes.Add(new Note(at, length, name == "x" ? Drum : Note.PitchOf(name), strength));
            }
        }
    }
}
