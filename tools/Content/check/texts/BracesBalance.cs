using System.Text;

namespace Velmora.Content.Check;

/// <summary>Texts can take arguments. One whose braces do not balance would be shown as nothing.</summary>
internal sealed class BracesBalance : Rule
{
    public override void Check(Findings findings)
    {
        foreach (TextTable table in TextTable.ReadAll(findings))
        {
            foreach (TextTable.Entry entry in table.Entries)
            {
                try
                {
                    CompositeFormat.Parse(entry.Borrowed is null ? entry.Text : "");
                }
                catch (FormatException)
                {
                    findings.Report(table.Source, entry.Line, $"'{entry.Key}' has a brace without its counterpart; a single one is written twice.");
                }
            }
        }
    }
}
