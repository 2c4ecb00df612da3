namespace Velmora.Content.Check;

/// <summary>Each text is shown: something names its key, a row has a column that leads to it, or another text borrows it.</summary>
internal sealed class TextsAreUsed : UsageRule
{
    internal override void Check(Findings findings, Mentions mentions)
    {
        NamesHaveTexts names = new();
        names.Check(findings.Tables);
        TextTable[] tables = [.. TextTable.ReadAll(findings)];
        HashSet<string> borrowed = [.. tables.SelectMany(static table => table.Entries).Select(static entry => entry.Borrowed).OfType<string>()];
        foreach (TextTable table in tables)
        {
            foreach ((int line, string key, _) in table.Entries)
            {
                if (!names.Wanted.Contains(key) && !borrowed.Contains(key) && !mentions.Know(key))
                {
                    findings.Report(table.Source, line, $"nothing shows '{key}'.");
                }
            }
        }
    }
}
