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
            foreach ((int line, string key, string text) in table.Entries)
            {
                if (key.Length == 0)
                {
                    findings.Report(table.Source, line, "This is no key with a text: the game skips it.");
                }
                else if (!known.TryAdd(StringHash.Of(key), key))
                {
                    findings.Report(table.Source, line, $"'{key}' gets the text of '{known[StringHash.Of(key)]}', since the game cannot tell the two apart.");
                }
                if (text.StartsWith("${", StringComparison.Ordinal) && text.EndsWith('}') && !known.ContainsKey(StringHash.Of(text[2..].TrimEnd('}'))))
                {
                    findings.Report(table.Source, line, $"'{key}' borrows from {text}, which no earlier line has.");
                }
            }
        }
    }
}
