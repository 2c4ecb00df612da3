using System.Text;

namespace Velmora.Content.Check;

/// <summary>Texts can take arguments. One whose braces do not balance would be shown as nothing.</summary>
internal sealed class BracesBalance : Rule
{
    public override void Check(Findings findings)
    {
        foreach (TextTable.Entry entry in findings.Texts.SelectMany(static table => table.Entries))
        {
            try
            {
                CompositeFormat.Parse(entry.Borrowed is null ? entry.Text : "");
            }
            catch (FormatException)
            {
                findings.Report(entry, $"'{entry.Key}' has a brace without its counterpart; a single one is written twice.");
            }
        }
    }
}
