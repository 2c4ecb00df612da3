using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>The hero on one of his levels.</summary>
public class HeroInfo
{
    public int id { get; init; }

    [Key]
    public int level { get; init; }

    /// <summary>The experience that leads to the next level.</summary>
    public int needExp { get; init; }

    public int baseHP { get; init; }

    public int baseMP { get; init; }

    [Range(1, int.MaxValue)]
    public int baseAtk { get; init; }

    /// <summary>The time of an attack in hundredths of a second.</summary>
    [Range(1, 1000)]
    public int baseAtkSpd { get; init; }

    public int baseDef { get; init; }

    [Range(1, int.MaxValue)]
    public int baseHit { get; init; }

    public int baseEvd { get; init; }

    /// <summary>World units a second.</summary>
    [Range(1, 30)]
    public int baseSpd { get; init; }

    public int baseCrt { get; init; }

    public int baseCrtDmg { get; init; }

    public int baseHPRec { get; init; }

    public int baseMPRec { get; init; }

    public int sight { get; init; }

    public int atkRadius { get; init; }

    [RowOf(typeof(RadiusTypeInfo)), Range(1, int.MaxValue)]
    public int radiusType { get; init; }

    /// <summary>How far he teleports.</summary>
    public int flashDis { get; init; }

    [RowOf(typeof(BuffInfo))]
    public string[] defaultBuff { get; init; } = [];

    [RowOf(typeof(AssetsInfo))]
    public string model { get; init; } = "";
}

[SerializerType(typeof(HeroSerializer), "Hero")]
public class HeroSerializer : KeySerializer<int, HeroInfo>
{
    /// <summary>The row of the level, or the last one of the table for a level that has none.</summary>
    public HeroInfo GetHeroInfo(int level) => Find(level) ?? mArrays[^1];
}
