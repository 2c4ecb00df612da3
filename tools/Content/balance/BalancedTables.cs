using System.Text;

namespace Velmora.Content.Balance;

/// <summary>The files that follow from content/balance/, as they should be.</summary>
internal sealed class BalancedTables
{
    private readonly string _sourceFolder;
    private readonly Design _design;

    public BalancedTables(string sourceFolder)
    {
        _sourceFolder = sourceFolder;
        _design = new Design(sourceFolder);
    }

    public static bool HasDesign(string sourceFolder) => Directory.Exists(Path.Combine(sourceFolder, "balance"));

    /// <summary>Each file, by its path below content/, with its text; none when the design is not whole.</summary>
    public IEnumerable<(string Path, string Text)> Files()
    {
        if (!_design.IsWhole)
        {
            yield break;
        }
        yield return Table("Hero", Heroes.Write);
        yield return Table("Monster", Monsters.Write);
        yield return Table("GameLevelConfig", Levels.Write);
        yield return Table("Equipment", Equipment.Write);
        yield return Table("EquipStore", Equipment.WriteStore);
        yield return Table("DropPackage", Drops.Write);
        foreach (string language in (string[])["China", "English"])
        {
            yield return ($"texts/{language}/UiString.grades.txt", GradeTexts.Write(_design, language, _sourceFolder));
        }
    }

    /// <summary>
    /// Writes what has changed. Kinds that somebody has put into the table of monsters itself become part of the design first.
    /// False when the design is not whole; then nothing is written.
    /// </summary>
    public bool Write(TextWriter output)
    {
        if (!_design.IsWhole)
        {
            return false;
        }
        Sheet monsters = Sheet.Read(PathOf("tables/Monster.csv")), kinds = Sheet.Read(PathOf("balance/Kinds.csv"));
        Kind[] found = Monsters.FindNew(_design, monsters);
        foreach (Kind kind in found)
        {
            kinds.Add([.. kinds.Titles.Select(title => typeof(Kind).GetProperty(title)!.GetValue(kind) is var value && value is bool flag ? flag ? "1" : "0" : value!)]);
            output.WriteLine($"{kind.Name} is a kind of its own now, in content/balance/Kinds.csv.");
        }
        _design.Kinds = [.. _design.Kinds, .. found];
        foreach ((string path, string text) in Files().Append(("balance/Kinds.csv", kinds.ToString())).ToArray())
        {
            if (!File.Exists(PathOf(path)) || File.ReadAllText(PathOf(path)) != text)
            {
                WholeFile.Write(PathOf(path), Encoding.UTF8.GetBytes(text));
                output.WriteLine($"content/{path}");
            }
        }
        return true;
    }

    private string PathOf(string source) => Path.Combine(_sourceFolder, source);

    private (string, string) Table(string name, Func<Design, Sheet, Sheet> write)
    {
        string path = $"tables/{name}.csv";
        return (path, write(_design, Sheet.Read(PathOf(path))).ToString());
    }
}
