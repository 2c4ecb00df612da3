using Velmora.BasicLib.Utils;

namespace Velmora.Content.Check;

/// <summary>Each line gives a text to a key of its own. The game knows keys only by their hash.</summary>
internal sealed class EachKeyHasItsText : Rule
{
    public override void Check(Findings findings)
    {
        foreach (TextTable table in TextTable.ReadAll(findings))
        {
            Dictionary<int, string> known = [];
            foreach (TextTable.Entry entry in table.Entries)
            {
                (int line, string key, string text) = entry;
                if (key.Length == 0)
                {
                    findings.Report(table.Source, line, "This is no key with a text: the game skips it.");
                }
                else if (!known.TryAdd(StringHash.Of(key), key))
                {
                    findings.Report(table.Source, line, $"'{key}' gets the text of '{known[StringHash.Of(key)]}', since the game cannot tell the two apart.");
                }
                if (entry.Borrowed is { } other && !known.ContainsKey(StringHash.Of(other)))
                {
                    findings.Report(table.Source, line, $"'{key}' borrows from {text}, which no earlier line has.");
                }
            }
        }
    }
}
