using System.Text.RegularExpressions;

namespace Velmora.Content.Check;

/// <summary>Every language has the same tables with the same keys, and their texts take the same arguments.</summary>
internal sealed partial class LanguagesAgree : Rule
{
    public override void Check(Findings findings)
    {
        TextTable[] tables = [.. TextTable.ReadAll(findings)];
        foreach (TextTable table in tables)
        {
            foreach (string language in tables.Select(other => other.Language).Distinct().Where(other => other != table.Language))
            {
                TextTable? other = Array.Find(tables, other => other.Language == language && other.Name == table.Name);
                ILookup<string, string> texts = (other?.Entries ?? []).ToLookup(entry => entry.Key, entry => entry.Text);
                foreach ((int line, string key, string text) in table.Entries.Where(entry => entry.Key.Length > 0))
                {
                    if (!texts.Contains(key))
                    {
                        findings.Report(table.Source, line, $"'{key}' has no text in {language}.");
                    }
                    else if (!Arguments(text).SetEquals(Arguments(texts[key].First())))
                    {
                        findings.Report(table.Source, line, $"'{key}' takes other arguments in {language}.");
                    }
                }
            }
        }
    }

    private static HashSet<string> Arguments(string text) => [.. Argument().Matches(text).Select(match => match.Value)];

    [GeneratedRegex(@"\{\d+[^}]*\}")]
    private static partial Regex Argument();
}
