using System.ComponentModel.DataAnnotations;
using System.Reflection;
using GameLogic.Data;

namespace Velmora.Content.Check;

/// <summary>Each row that is found by name must be named somewhere. Rows with numbers for keys are not checked, except sounds.</summary>
internal sealed class RowsAreUsed : UsageRule
{
    internal override void Check(Findings findings, Mentions mentions)
    {
        Dictionary<string, string[]> sources = [];
        foreach (TableBook.Cell cell in findings.Tables.Cells.Where(static cell => cell.Column.IsDefined(typeof(KeyAttribute))))
        {
            string name = $"{cell.Values[0]}";
            if (cell.Values[0] is not string && cell.Row is not SoundInfo)
            {
                continue;
            }
            string source = $"tables/{Path.GetFileNameWithoutExtension(cell.Place.File)}.csv";
            if (!sources.TryGetValue(source, out string[]? lines))
            {
                sources.Add(source, lines = File.ReadAllLines(Path.Combine(findings.SourceFolder, source)));
            }
            // Of a monster, the first grade is also what the others follow from.
            if (!mentions.Know(name, lines[cell.Place.Line - 1]) && !(name.EndsWith("_1", StringComparison.Ordinal) && findings.Tables.Rows<MonsterInfo>().Any(other => other.enemyID.StartsWith(name[..^1], StringComparison.Ordinal) && mentions.Know(other.enemyID, other.enemyID))))
            {
                findings.Report(source, cell.Place.Line, $"nothing uses '{name}'.");
            }
        }
    }
}
