using GameLogic.Data;

namespace Velmora.Content.Balance;

/// <summary>Writes what monsters leave, levels give and caskets hold.</summary>
internal static class Drops
{
    /// <summary>The weights are thousandths, and what is missing brings nothing.</summary>
    private const int Uncertain = 1;

    private const int Certain = 2;

    /// <summary>How much more often a piece comes than one of the next quality.</summary>
    private const int Rarer = 4;

    private const int CasketWeight = 15;

    public static Sheet Write(Design design, Sheet old)
    {
        Sheet sheet = new(old.Titles);
        int pieces = design.Numbers.PieceChance;
        for (int i = 0; i < design.Regions.Length; i++)
        {
            // A boss already leaves what is worn in the region behind him.
            (Grade grade, Grade next) = (design.Grades[i], design.Grades[Math.Min(i + 1, design.Grades.Length - 1)]);
            Region region = design.Regions[i];
            Add($"Drop_Ruins_{i + 1}", Uncertain, [.. Equipped(grade, grade.Qualities[..2], pieces), .. Items(region.Finds)]);
            Add($"Drop_Boss_{i + 1}", Certain, [.. Equipped(next, next.Qualities[..1], pieces / 2), .. Equipped(grade, grade.Qualities[1..], pieces), .. Items(region.Treasures), (next.Casket, CasketWeight)]);
            Add($"Gift_{i + 1}", Certain, [.. Equipped(grade, grade.Qualities[..2], pieces), .. Items(region.Treasures), (grade.Casket, CasketWeight)]);
        }
        foreach (Map map in design.Maps)
        {
            Add($"Drop_{map.Level}", Uncertain, Finds(design, map));
        }
        foreach (Grade grade in design.Grades)
        {
            Add(grade.Casket.Replace("PCasket", "Casket"), Certain, Equipped(grade, grade.Qualities[1..], pieces));
        }
        return sheet;

        void Add(string name, int type, IEnumerable<(string Name, int Weight)> items) =>
            sheet.Add(sheet.Rows.Count + 1, name, type, items.Select(static item => $"{item.Name}:{item.Weight}"));

        IEnumerable<(string, int)> Equipped(Grade grade, string[] qualities, int weight) =>
            qualities.SelectMany((quality, rank) => Equipment.Pieces(design, grade.Number, quality).Select(piece => (piece, Math.Max(1, weight / (int)Math.Pow(Rarer, rank)))));
    }

    /// <summary>What the monsters of a map leave, each thing as often as the others.</summary>
    public static (string Name, int Weight)[] Finds(Design design, Map map)
    {
        string[] items = [.. map.Finds.SelectMany(find => find.Length == 1 ? Equipment.Pieces(design, map.Grade, find) : [find])];
        return [.. items.Select(item => (item, map.Chance / items.Length))];
    }

    private static IEnumerable<(string, int)> Items(SI_KeyValue[] items) => items.Select(static item => (item.ItemName, item.ItemVaule));
}
