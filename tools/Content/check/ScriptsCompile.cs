using System.Globalization;
using Velmora.Engine;

namespace Velmora.Content.Check;

/// <summary>Every script can be compiled. A broken one among those that run at the launch keeps all players out.</summary>
internal sealed class ScriptsCompile : Rule
{
    public override void Check(Findings findings)
    {
        using LuaMachine machine = new(static _ => null);
        LuaFunction load = (LuaFunction)machine.Run("return load", "Check")[0]!;
        foreach (string path in Directory.EnumerateFiles(findings.SourceFolder, "*.lua", SearchOption.AllDirectories))
        {
            // It gives a function, or nothing and "script:7: unexpected symbol".
            if (load.Call(File.ReadAllText(path), "@script") is [null, string problem] && problem.Split(':', 3) is [_, string line, string text])
            {
                findings.Report(Path.GetRelativePath(findings.SourceFolder, path).Replace('\\', '/'), int.Parse(line, CultureInfo.InvariantCulture), text.Trim());
            }
        }
    }
}
