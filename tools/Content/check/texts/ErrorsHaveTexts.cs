using System.Reflection;
using GameLogic.Client;

namespace Velmora.Content.Check;

/// <summary>Whatever ends a session or is refused by the game server, the player can read why.</summary>
internal sealed class ErrorsHaveTexts : Rule
{
    public override void Check(Findings findings)
    {
        foreach (TextTable table in findings.Texts.Where(static table => table.Name == "SystemString"))
        {
            HashSet<string> known = [.. table.Entries.Select(static entry => entry.Key)];
            foreach (FieldInfo error in typeof(ErrorCode).GetFields().Where(error => !known.Contains($"ErrorCode{error.GetRawConstantValue()}")))
            {
                findings.Report($"texts/{table.Language}/{table.Name}.txt", 1, $"'ErrorCode{error.GetRawConstantValue()}', {error.Name}, has no text.");
            }
        }
    }
}
