using GameLogic.Server;

namespace Velmora.GameLogic.Tests;

/// <summary>A buff as a test wants it, with the rows that belong to it.</summary>
internal sealed record BuffRow(string Id, ServerBuffType Type = ServerBuffType.Normal)
{
    public int Group { get; init; } = 1;

    public int Intensity { get; init; }

    public int Unique { get; init; }

    public int GroupUnique { get; init; }

    public float Life { get; init; }

    public bool IsStun { get; init; }

    public (Bonus Bonus, int Value)[] Bonuses { get; init; } = [];

    /// <summary>Only for buffs that react, as all that follows.</summary>
    public int Chance { get; init; } = 100;

    public int Times { get; init; }

    public int Target { get; init; } = 1;

    public string Param { get; init; } = "";

    /// <summary>Puts the rows in the place of the game's own tables.</summary>
    public static void Give(BuffRow[] rows)
    {
        Bonus[] bonuses = Enum.GetValues<Bonus>();
        TableGame.Give("Buff", Table("id,buffID,buffTypeID,buffIntensity,buffType,isUnique,classifyUnique,extraAtrPkg,controlType,triggerEffectPkg,lifeTime,clearable,buffEffect,iconName", row =>
            FormattableString.Invariant($"0,{row.Id},{row.Group},{row.Intensity},{(int)row.Type},{row.Unique},{row.GroupUnique},{row.Id},{(row.IsStun ? 1 : 0)},{row.Id},{row.Life},0,,")));
        TableGame.Give("TriggerPackage", Table("id,triggerID,triggerType,triggerChance,triggerTimes,targetType,triggerEffectType,triggerParams", row =>
            $"0,{row.Id},0,{row.Chance},{row.Times},{row.Target},0,{row.Param}"));
        TableGame.Give("AttrPackage", Table($"id,atrPkgID,{string.Join(',', bonuses.Select(ColumnOf))}", row =>
            $"0,{row.Id},{string.Join(',', bonuses.Select(bonus => row.Bonuses.Where(own => own.Bonus == bonus).Sum(own => own.Value)))}"));

        string Table(string columns, Func<BuffRow, string> line) => $"{columns}\n{string.Join('\n', rows.Select(line))}";
    }

    private static string ColumnOf(Bonus bonus) => bonus.ToString() is var name && name[..2] is "HP" or "MP" or "CD" ? name[..2].ToLowerInvariant() + name[2..] : char.ToLowerInvariant(name[0]) + name[1..];
}
