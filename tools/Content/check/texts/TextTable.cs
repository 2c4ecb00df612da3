namespace Velmora.Content.Check;

/// <summary>A string table of one language with all its texts, whichever files they stand in.</summary>
internal sealed record TextTable(string Language, string Name, TextTable.Entry[] Entries)
{
    /// <summary>A line that is not empty. One without a key or a text is skipped by the game; both are empty then.</summary>
    public readonly record struct Entry(string Source, int Line, string Key, string Text)
    {
        /// <summary>The key whose text this one takes over, written "${Other}"; null for a text of its own.</summary>
        public string? Borrowed => Text.StartsWith("${", StringComparison.Ordinal) && Text.EndsWith('}') ? Text[2..].TrimEnd('}') : null;
    }

    /// <summary>All tables; the word lists of the filter are none.</summary>
    public static TextTable[] ReadAll(string sourceFolder)
    {
        string folder = Path.Combine(sourceFolder, "texts");
        // In the order in which the build puts them together.
        return Directory.Exists(folder)
            ? [.. from path in Directory.GetFiles(folder, "*String*.txt", SearchOption.AllDirectories).OrderBy(static path => path.Length)
                  let source = Path.GetRelativePath(sourceFolder, path).Replace('\\', '/')
                  group source by (Language: source.Split('/')[1], Name: Path.GetFileName(source).Split('.')[0]) into table
                  select new TextTable(table.Key.Language, table.Key.Name, [.. table.SelectMany(source => Read(sourceFolder, source))])]
            : [];
    }

    private static IEnumerable<Entry> Read(string sourceFolder, string source)
    {
        foreach ((int index, string line) in File.ReadAllLines(Path.Combine(sourceFolder, source)).Index())
        {
            if (line.Length > 0)
            {
                yield return line.Split('=', 2, StringSplitOptions.RemoveEmptyEntries) is [string key, string text] ? new Entry(source, index + 1, key, text) : new Entry(source, index + 1, "", "");
            }
        }
    }
}
