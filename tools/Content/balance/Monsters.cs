using System.Globalization;

namespace Velmora.Content.Balance;

/// <summary>Writes each kind of monster in the grades in which a level has it, and always in the first one.</summary>
internal static class Monsters
{
    private const int CriticalDamage = 50;
    private const int BossFinds = 4;

    public static Sheet Write(Design design, Sheet old)
    {
        HashSet<(string Kind, int Grade)> used = [.. Level.All(design).SelectMany(static level => level.Company.Select(kind => (kind.Kind, level.Grade)).Append((level.Boss, level.Grade)))];
        Sheet sheet = new(old.Titles);
        for (int grade = 1; grade <= design.Grades.Length; grade++)
        {
            foreach (Kind kind in design.Kinds.Where(kind => grade == 1 || used.Contains((kind.Name, grade))))
            {
                Add(sheet, design, kind, grade);
            }
        }
        sheet.Rows.AddRange(old.Rows.Where(row => !Array.Exists(design.Kinds, kind => kind.Name == KindOf(old, row))));
        return sheet;
    }

    /// <summary>The kinds that somebody has put into the table itself, compared with the average of the first grade.</summary>
    public static Kind[] FindNew(Design design, Sheet old)
    {
        return [.. old.Rows.DistinctBy(row => old.Cell(row, "enemyID")).Where(row => old.Cell(row, "enemyID").EndsWith("_1", StringComparison.Ordinal) && !Array.Exists(design.Kinds, kind => kind.Name == KindOf(old, row))).Select(Read)];

        Kind Read(string[] row)
        {
            Numbers numbers = design.Numbers;
            return new Kind
            {
                Name = KindOf(old, row),
                Title = old.Cell(row, "enemyName"),
                Boss = Number("enemyType") == 1,
                Health = Percent("baseHP", numbers.MonsterHealth(1)),
                Attack = Percent("baseAtk", design.AttackOf(design.Grades[0])),
                Defence = Percent("baseDef", numbers.MonsterDefence(1)),
                Hit = Percent("baseHit", numbers.MonsterHit(1)),
                Evasion = Percent("baseEvd", numbers.MonsterEvasion(1)),
                Worth = Percent("exp", numbers.MonsterExp(1)),
                Pause = Number("baseAtkSpd"),
                Speed = Number("baseSpd"),
                Critical = Number("baseCrt"),
                Reach = Number("atkRadius"),
                Area = Number("radiusType"),
                Sight = Number("sight"),
                Tree = old.Cell(row, "activeType"),
                Skills = old.Cell(row, "normalSkill"),
                Model = old.Cell(row, "model"),
            };

            int Number(string title) => int.Parse(old.Cell(row, title), CultureInfo.InvariantCulture);
            int Percent(string title, float average) => (int)MathF.Round(Number(title) * 100 / average);
        }
    }

    private static string KindOf(Sheet table, string[] row) => table.Cell(row, "enemyID").Split('_')[0];

    private static void Add(Sheet sheet, Design design, Kind kind, int grade)
    {
        Numbers numbers = design.Numbers;
        int level = design.LevelOf(grade);
        sheet.Add(
            sheet.Rows.Count + 1, $"{kind.Name}_{grade}", kind.Title, kind.Boss ? 1 : 0, kind.Tree, level, kind.Skills,
            numbers.MonsterHealth(level) * kind.Health / 100,
            Math.Max(1f, design.AttackOf(design.Grades[grade - 1]) * kind.Attack / 100),
            kind.Pause,
            numbers.MonsterDefence(level) * kind.Defence / 100,
            Math.Max(1f, numbers.MonsterHit(level) * kind.Hit / 100),
            numbers.MonsterEvasion(level) * kind.Evasion / 100,
            kind.Speed, kind.Critical, CriticalDamage, 0, kind.Reach, kind.Area, kind.Sight, kind.Model,
            numbers.MonsterGold(level) * kind.Worth / 100,
            numbers.MonsterExp(level) * kind.Worth / 100,
            kind.Boss ? BossFinds : 1,
            $"Drop_{(kind.Boss ? "Boss" : "Ruins")}_{grade}");
    }
}
