using System.Text.RegularExpressions;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>The content under check, and the list of what is wrong with it.</summary>
public sealed partial class Findings
{
    private readonly Dictionary<string, string> _sources = [];
    private readonly SortedSet<string> _mistakes = new(StringComparer.Ordinal);
    private TableBook? _tables;
    private TextTable[]? _texts;
    private Mentions? _mentions;

    internal Findings(string sourceFolder, string packagedFolder)
    {
        SourceFolder = sourceFolder;
        using BuildRecord record = new(packagedFolder);
        foreach ((string key, BuildRecord.Entry entry) in record.Entries)
        {
            // Where several sources make one asset, the game may name the one that is meant.
            foreach (string source in entry.Inputs)
            {
                _sources[Content.Keys.Of(source) + Path.GetExtension(source)] = source;
            }
            foreach (string file in entry.Outputs)
            {
                Keys.Add(AssetStore.KeyOf(file));
                _sources.TryAdd(file, entry.Inputs.First());
            }
        }
    }

    /// <summary>Where the sources lie, for rules that read them.</summary>
    public string SourceFolder { get; }

    /// <summary>The keys of all packaged assets.</summary>
    public List<string> Keys { get; } = [];

    /// <summary>The design tables, which are read once for all rules.</summary>
    internal TableBook Tables => _tables ??= new TableBook(this);

    internal TextTable[] Texts => _texts ??= TextTable.ReadAll(SourceFolder);

    internal Mentions Mentions => _mentions ??= new Mentions(SourceFolder);

    internal IReadOnlyCollection<string> Mistakes => _mistakes;

    /// <summary>Says what is wrong in a source, whose path begins below content/.</summary>
    public void Report(string source, int line, string text) => _mistakes.Add($"content/{source}({line}): {text}");

    internal void Report(TextTable.Entry entry, string text) => Report(entry.Source, entry.Line, text);

    /// <summary>The keys that have a text in any language.</summary>
    internal HashSet<string> KeysOf(string textTable) => [.. Texts.Where(table => table.Name == textTable).SelectMany(static table => table.Entries).Select(static entry => entry.Key)];

    internal void Hear(LogLevel level, string line)
    {
        // The game's own log comes later, from another thread and without places.
        if (level == LogLevel.Info || GameLog().IsMatch(line))
        {
            return;
        }
        // What the engine says of a packaged file is said of its source.
        Match place = Place().Match(line);
        string rest = line[place.Length..];
        _mistakes.Add(_sources.TryGetValue(place.Value, out string? source) ? $"content/{source}{rest}" : line);
    }

    [GeneratedRegex(@"^[^:(]+")]
    private static partial Regex Place();

    [GeneratedRegex(@"^\[\d+\] \[")]
    private static partial Regex GameLog();
}
