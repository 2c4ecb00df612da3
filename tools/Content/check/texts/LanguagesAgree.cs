using System.Text.RegularExpressions;

namespace Velmora.Content.Check;

/// <summary>Every language has the same tables with the same keys, and their texts take the same arguments.</summary>
internal sealed partial class LanguagesAgree : Rule
{
    public override void Check(Findings findings)
    {
        foreach (TextTable table in findings.Texts)
        {
            foreach (string language in findings.Texts.Select(other => other.Language).Distinct().Where(other => other != table.Language))
            {
                TextTable? other = Array.Find(findings.Texts, other => other.Language == language && other.Name == table.Name);
                ILookup<string, string> texts = (other?.Entries ?? []).ToLookup(entry => entry.Key, entry => entry.Text);
                foreach (TextTable.Entry entry in table.Entries.Where(static entry => entry.Key.Length > 0))
                {
                    if (!texts.Contains(entry.Key))
                    {
                        findings.Report(entry, $"'{entry.Key}' has no text in {language}.");
                    }
                    else if (!Arguments(entry.Text).SetEquals(Arguments(texts[entry.Key].First())))
                    {
                        findings.Report(entry, $"'{entry.Key}' takes other arguments in {language}.");
                    }
                }
            }
        }
    }

    private static HashSet<string> Arguments(string text) => [.. Argument().Matches(text).Select(match => match.Value)];

    [GeneratedRegex(@"\{\d+[^}]*\}")]
    private static partial Regex Argument();
}
