namespace Velmora.Content.Check;

/// <summary>A string table of one language as it stands in its source.</summary>
internal sealed record TextTable(string Language, string Name, string Source, TextTable.Entry[] Entries)
{
    /// <summary>A line that is not empty. One without a key or a text is skipped by the game; both are empty then.</summary>
    public readonly record struct Entry(int Line, string Key, string Text)
    {
        /// <summary>The key whose text this one takes over, written "${Other}"; null for a text of its own.</summary>
        public string? Borrowed => Text.StartsWith("${", StringComparison.Ordinal) && Text.EndsWith('}') ? Text[2..].TrimEnd('}') : null;
    }

    /// <summary>All tables; the word lists of the filter are none.</summary>
    public static IEnumerable<TextTable> ReadAll(Findings findings)
    {
        foreach (string path in Directory.GetFiles(findings.SourceFolder, "*String*.txt", SearchOption.AllDirectories))
        {
            if (Path.GetRelativePath(findings.SourceFolder, path).Split(Path.DirectorySeparatorChar) is ["texts", string language, string file])
            {
                yield return new TextTable(language, Path.GetFileNameWithoutExtension(file), $"texts/{language}/{file}", [.. Read(File.ReadAllLines(path))]);
            }
        }
    }

    private static IEnumerable<Entry> Read(string[] lines)
    {
        for (int i = 0; i < lines.Length; i++)
        {
            if (lines[i].Length > 0)
            {
                yield return lines[i].Split('=', 2, StringSplitOptions.RemoveEmptyEntries) is [string key, string text] ? new Entry(i + 1, key, text) : new Entry(i + 1, "", "");
            }
        }
    }
}
