using Velmora.BasicLib.Utils;

namespace Velmora.Content.Check;

/// <summary>Each line gives a text to a key of its own. The game knows keys only by their hash.</summary>
internal sealed class EachKeyHasItsText : Rule
{
    public override void Check(Findings findings)
    {
        foreach (TextTable table in findings.Texts)
        {
            Dictionary<int, string> known = [];
            foreach (TextTable.Entry entry in table.Entries)
            {
                if (entry.Key.Length == 0)
                {
                    findings.Report(entry, "This is no key with a text: the game skips it.");
                }
                else if (!known.TryAdd(StringHash.Of(entry.Key), entry.Key))
                {
                    findings.Report(entry, $"'{entry.Key}' gets the text of '{known[StringHash.Of(entry.Key)]}', since the game cannot tell the two apart.");
                }
                if (entry.Borrowed is { } other && !known.ContainsKey(StringHash.Of(other)))
                {
                    findings.Report(entry, $"'{entry.Key}' borrows from {entry.Text}, which no earlier line has.");
                }
            }
        }
    }
}
