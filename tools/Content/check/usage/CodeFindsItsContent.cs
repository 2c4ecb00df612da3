using System.Text.RegularExpressions;
using GameLogic.Data;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>The texts and assets that calls in code and scripts name are there. Names that they put together are beyond this rule.</summary>
internal sealed partial class CodeFindsItsContent : UsageRule
{
    internal override void Check(Findings findings, Mentions mentions)
    {
        HashSet<string> screens = findings.KeysOf("UiString");
        Dictionary<string, HashSet<string>> others = new() { ["Sys"] = findings.KeysOf("SystemString"), ["Task"] = findings.KeysOf("TaskString") };
        string[] files =
        [
            .. Directory.EnumerateFiles(Path.Combine(Project.Root, "src"), "*.cs", SearchOption.AllDirectories),
            .. Directory.EnumerateFiles(findings.SourceFolder, "*.lua", SearchOption.AllDirectories),
        ];
        foreach (string path in files)
        {
            string code = File.ReadAllText(path);
            Report(TextCall(), call => others.GetValueOrDefault(call.Groups["table"].Value, screens).Contains(call.Groups["key"].Value), "text");
            Report(AssetCall(), call => findings.Tables.Has<AssetsInfo>(call.Groups["key"].Value), "row in Assets");

            void Report(Regex calls, Func<Match, bool> isThere, string missing)
            {
                foreach (Match call in calls.Matches(code).Where(call => !isThere(call)))
                {
                    string file = Path.GetRelativePath(Project.Root, path).Replace('\\', '/');
                    new ContentPlace(file, code.AsSpan(0, call.Index).Count('\n') + 1).Report($"there is no {missing} '{call.Groups["key"].Value}'.");
                }
            }
        }
    }

    [GeneratedRegex("""(?:Get(?<table>UI|Sys|Task)String|Show(?:Failed|Succeed)UIText)\("(?<key>[^"]+)"(?!\s*(?:\+|\.\.))""")]
    private static partial Regex TextCall();

    // A bare Load is that of what stands over heads.
    [GeneratedRegex("""(?:GetPath\(|GetEffect\(|GetLoaded<\w+>\(|PlayEffect\(\w+, |LoadTree\(|InitRoleManualTree\(|Add<\w+Loader>\(|Base\w+Head\(|(?<![.:\w])Load\()"(?<key>\w+)"(?!\s*(?:\+|\.\.))""")]
    private static partial Regex AssetCall();
}
