namespace Velmora.Content.Balance;

/// <summary>Writes the hero's levels. What is the same in all of them is taken from the first row.</summary>
internal static class Heroes
{
    private const int LevelsPerCritical = 10;

    public static Sheet Write(Design design, Sheet old)
    {
        Numbers numbers = design.Numbers;
        int critical = int.Parse(old.Cell(old.Rows[0], "baseCrt"), System.Globalization.CultureInfo.InvariantCulture);
        Sheet sheet = new(old.Titles);
        for (int level = 1; level <= numbers.HeroLevels; level++)
        {
            Dictionary<string, object> values = new()
            {
                ["id"] = 1000 + level,
                ["level"] = level,
                ["needExp"] = numbers.NeedExp(level),
                ["baseHP"] = numbers.HeroValue(numbers.HeroHealth, level),
                ["baseMP"] = numbers.HeroValue(numbers.HeroMana, level),
                ["baseAtk"] = numbers.HeroValue(numbers.HeroAttack, level),
                ["baseDef"] = numbers.HeroValue(numbers.HeroDefence, level),
                ["baseHit"] = numbers.HeroValue(numbers.HeroHit, level),
                ["baseEvd"] = numbers.HeroValue(numbers.HeroEvasion, level),
                ["baseHPRec"] = numbers.HeroValue(numbers.HeroHealing, level),
                ["baseMPRec"] = numbers.HeroValue(numbers.HeroManaGain, level),
                ["baseCrt"] = critical + level / LevelsPerCritical,
            };
            sheet.Add([.. old.Titles.Select((title, column) => values.GetValueOrDefault(title, old.Rows[0][column]))]);
        }
        return sheet;
    }
}
