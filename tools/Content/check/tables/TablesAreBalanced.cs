using Velmora.Content.Balance;

namespace Velmora.Content.Check;

/// <summary>The tables hold what follows from content/balance/.</summary>
internal sealed class TablesAreBalanced : Rule
{
    public override void Check(Findings findings)
    {
        foreach ((string path, string text) in BalancedTables.HasDesign(findings.SourceFolder) ? new BalancedTables(findings.SourceFolder).Files() : [])
        {
            string file = Path.Combine(findings.SourceFolder, path);
            string[] written = File.Exists(file) ? File.ReadAllLines(file) : [], wanted = text.ReplaceLineEndings("\n").TrimEnd('\n').Split('\n');
            if (!written.SequenceEqual(wanted))
            {
                int same = written.Zip(wanted).TakeWhile(static pair => pair.First == pair.Second).Count();
                findings.Report(path, same + 1, "this does not follow from content/balance/ any more; 'dotnet run --project tools/Content balance' writes it anew.");
            }
        }
    }
}
