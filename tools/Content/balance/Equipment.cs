using GameLogic.Data;

namespace Velmora.Content.Balance;

/// <summary>Writes all equipment and the shop that sells it.</summary>
internal static class Equipment
{
    private const string SkillGift = "SBuff";

    /// <summary>The number of the first suit in the shop, above all single pieces, so that these may become more.</summary>
    private const int FirstSuit = 1001;

    /// <summary>The six pieces of a grade and quality.</summary>
    public static IEnumerable<string> Pieces(Design design, int grade, string quality) => design.Slots.Select(slot => IdOf(grade, slot, quality));

    public static Sheet Write(Design design, Sheet old)
    {
        Sheet sheet = new(old.Titles);
        foreach ((Grade grade, Slot slot, Quality quality) in All(design))
        {
            PieceName? own = Array.Find(design.Names, name => name.Grade == grade.Number && name.Slot == slot.Letter && name.Quality == quality.Letter);
            string gift = quality.Number == 2 ? slot.Gifts[grade.Number % slot.Gifts.Length] : "";
            bool isSkillGift = gift.StartsWith(SkillGift, StringComparison.Ordinal);
            sheet.Add(
                IdOf(grade.Number, slot, quality.Letter), slot.Number, grade.Level, quality.Number,
                slot.Type == EquipType.Weapon ? grade.Weapon : "",
                slot.Attributes.Select(attribute => Attribute(design, attribute, grade, quality)),
                quality.Extras,
                quality.Extras.StartsWith("0:", StringComparison.Ordinal) ? "" : design.Attributes.Select(attribute => Extra(design.Numbers, attribute, grade.Number)),
                own?.Buff ?? (isSkillGift ? "" : gift),
                own?.SkillBuff ?? (isSkillGift ? gift : ""),
                own is null ? "" : $"Legend_{slot.Letter}",
                Price(design, grade, quality.Worth),
                $"Icon_{slot.Type}{grade.Number}");
        }
        return sheet;
    }

    public static Sheet WriteStore(Design design, Sheet old)
    {
        Sheet sheet = new(old.Titles);
        foreach ((Grade grade, Slot slot, Quality quality) in All(design).Where(static piece => piece.Quality.Price > 0).OrderBy(static piece => (piece.Grade.Number, piece.Quality.Number)))
        {
            sheet.Add(sheet.Rows.Count + 1, IdOf(grade.Number, slot, quality.Letter), 0, Price(design, grade, quality.Price));
        }
        foreach (Grade grade in design.Grades)
        {
            Quality quality = Array.Find(design.Qualities, quality => quality.Letter == grade.Suit)!;
            sheet.Add(FirstSuit + grade.Number - 1, Pieces(design, grade.Number, grade.Suit), grade.Number, Price(design, grade, quality.SuitPrice));
        }
        return sheet;
    }

    public static IEnumerable<(Grade Grade, Slot Slot, Quality Quality)> All(Design design) =>
        design.Grades.SelectMany(grade => design.Slots.SelectMany(slot => design.Qualities.Where(quality => grade.Qualities.Contains(quality.Letter)).Select(quality => (grade, slot, quality))));

    public static string IdOf(int grade, Slot slot, string quality) => $"E{slot.Letter}M02{grade}001{quality}";

    /// <summary>Prices end in a 0, or in a 5 when they are small.</summary>
    private static int Price(Design design, Grade grade, int percent)
    {
        float price = design.Numbers.LevelGold(grade.Level) * percent / 100;
        int step = price < 100 ? 5 : price < 1000 ? 10 : 100;
        return Math.Max(step, (int)MathF.Round(price / step) * step);
    }

    private static string Attribute(Design design, SI_KeyValue attribute, Grade grade, Quality quality)
    {
        Numbers numbers = design.Numbers;
        int level = grade.Level;
        float all = attribute.ItemName switch
        {
            "AtkAdd" => numbers.GearValue(numbers.HeroAttack, numbers.GearAttack, level),
            "HPAdd" => numbers.GearValue(numbers.HeroHealth, numbers.GearHealth, level),
            "MPAdd" => numbers.GearValue(numbers.HeroMana, numbers.GearMana, level),
            "DefAdd" => numbers.GearDefence(design.AttackOf(grade), level),
            "HitAdd" => numbers.GearValue(numbers.HeroHit, numbers.GearHit, level),
            _ => numbers.GearValue(numbers.HeroEvasion, numbers.GearEvasion, level),
        };
        float value = all * attribute.ItemVaule / 100 * quality.Strength / 100, spread = numbers.GearSpread / 100;
        return $"{attribute.ItemName},{MathF.Max(1f, MathF.Round(value * (1f - spread)))},{MathF.Max(1f, MathF.Ceiling(value * (1f + spread)))}";
    }

    private static string Extra(Numbers numbers, ExtraAttribute attribute, int grade)
    {
        float growth = 1f + numbers.AttributeGrowth / 100 * (grade - 1);
        return $"{attribute.Name},{MathF.Round(attribute.Least * growth)},{MathF.Round(attribute.Most * growth)}";
    }
}
