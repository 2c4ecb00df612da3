using System.Globalization;
using System.Text.RegularExpressions;
using GameLogic.Data;
using GameLogic.UI;
using Velmora.BasicLib.Utils;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>The scripts of the launch run to their end. Otherwise patches are missing, or no player gets in at all.</summary>
internal sealed partial class LaunchScriptsRun : Rule
{
    private const string Patches = "scripts/XLuaHotfix/HotfixMain.lua";

    public override void Check(Findings findings)
    {
        if (!File.Exists(Path.Combine(findings.SourceFolder, Patches)))
        {
            return;
        }
        bool isWhole = true;
        Log.Written += (_, line) =>
        {
            if (Fault().Match(line) is { Success: true } fault)
            {
                isWhole = false;
                findings.Report(fault.Groups["script"].Value == "Global" ? "scripts/Global/Global.lua" : Patches, int.Parse(fault.Groups["line"].Value, CultureInfo.InvariantCulture), fault.Groups["text"].Value);
            }
        };
        ResourceDefine.InitAllPath();
        XLuaManager.Ins.InitLuaEnv();
        // The game writes its log on another thread.
        LogUtils.Clear();
        if (isWhole && XLuaManager.Ins.CheckHotfix())
        {
            findings.Report(Patches, 1, "the game starts only when a patch makes XLuaManager.CheckHotfix return false.");
        }
    }

    [GeneratedRegex(@"(?<script>\w+)\.lua chunk:(?<line>\d+): (?<text>.*)")]
    private static partial Regex Fault();
}
