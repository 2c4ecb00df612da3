namespace Velmora.Content.Check;

/// <summary>Each text is shown: something names its key, a row has a column that leads to it, or another text borrows it.</summary>
internal sealed class TextsAreUsed : UsageRule
{
    internal override void Check(Findings findings, Mentions mentions)
    {
        NamesHaveTexts names = new();
        names.Check(findings.Tables);
        TextTable.Entry[] entries = [.. findings.Texts.SelectMany(static table => table.Entries)];
        HashSet<string> borrowed = [.. entries.Select(static entry => entry.Borrowed).OfType<string>()];
        foreach (TextTable.Entry entry in entries)
        {
            if (!names.Wanted.Contains(entry.Key) && !borrowed.Contains(entry.Key) && !mentions.Know(entry.Key))
            {
                findings.Report(entry, $"nothing shows '{entry.Key}'.");
            }
        }
    }
}
