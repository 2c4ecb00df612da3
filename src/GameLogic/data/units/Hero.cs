using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>The hero on one of his levels.</summary>
public class HeroInfo : UnitInfo
{
    public int id { get; init; }

    [Key]
    public int level { get; init; }

    /// <summary>The experience that leads to the next level.</summary>
    public int needExp { get; init; }

    public int baseHP { get; init; }

    public int baseMP { get; init; }

    public int baseHPRec { get; init; }

    public int baseMPRec { get; init; }

    /// <summary>In hundredths of a second.</summary>
    [Range(1, 1000)]
    public override int baseAtkSpd { get; init; }

    /// <summary>How far he teleports.</summary>
    public int flashDis { get; init; }

    [RowOf(typeof(BuffInfo))]
    public string[] defaultBuff { get; init; } = [];
}

[SerializerType(typeof(HeroSerializer), "Hero")]
public class HeroSerializer : KeySerializer<int, HeroInfo>
{
    /// <summary>The row of the level, or the last one of the table for a level that has none.</summary>
    public HeroInfo GetHeroInfo(int level) => Find(level) ?? mArrays[^1];
}
