using System.Text;

namespace Velmora.Content.Check;

/// <summary>Texts can take arguments. One whose braces do not balance would be shown as nothing.</summary>
internal sealed class BracesBalance : Rule
{
    public override void Check(Findings findings)
    {
        foreach (TextTable table in TextTable.ReadAll(findings))
        {
            foreach ((int line, string key, string text) in table.Entries)
            {
                try
                {
                    CompositeFormat.Parse(text.StartsWith("${", StringComparison.Ordinal) ? "" : text);
                }
                catch (FormatException)
                {
                    findings.Report(table.Source, line, $"'{key}' has a brace without its counterpart; a single one is written twice.");
                }
            }
        }
    }
}
