using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>What the hero, monsters and partners have in common.</summary>
public abstract class UnitInfo
{
    [Range(1, int.MaxValue)]
    public int baseAtk { get; init; }

    /// <summary>The time between two attacks, each table in its own unit.</summary>
    public abstract int baseAtkSpd { get; init; }

    public int baseDef { get; init; }

    [Range(1, int.MaxValue)]
    public int baseHit { get; init; }

    public int baseEvd { get; init; }

    /// <summary>World units a second.</summary>
    [Range(1, 30)]
    public int baseSpd { get; init; }

    public int baseCrt { get; init; }

    public int baseCrtDmg { get; init; }

    public int sight { get; init; }

    public int atkRadius { get; init; }

    [RowOf(typeof(RadiusTypeInfo)), Range(1, int.MaxValue)]
    public int radiusType { get; init; }

    [RowOf(typeof(AssetsInfo))]
    public string model { get; init; } = "";
}

/// <summary>A unit that acts by itself: a monster or a partner.</summary>
public abstract class CreatureInfo : UnitInfo
{
    public int iD { get; init; }

    [Key]
    public string enemyID { get; init; } = "";

    /// <summary>For those who read the table; players see a text of their language.</summary>
    public string enemyName { get; init; } = "";

    /// <summary>The behaviour tree.</summary>
    [RowOf(typeof(AssetsInfo))]
    public string activeType { get; init; } = "";

    /// <summary>The game does not read it.</summary>
    public int level { get; init; }

    /// <summary>In seconds. With 1, any bonus to the attack speed leaves no time at all.</summary>
    [Range(1, 10)]
    public override int baseAtkSpd { get; init; }

    [RowOf(typeof(SkillitemInfo))]
    public string[] normalSkill { get; init; } = [];

    [Range(1, int.MaxValue)]
    public int baseHP { get; init; }

    /// <summary>The game does not read it.</summary>
    public int extraBuff { get; init; }
}
