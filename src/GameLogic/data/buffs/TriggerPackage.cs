using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>When a buff that reacts does so, and what it does then.</summary>
public class TriggerPackageInfo
{
    public int id { get; init; }

    [Key]
    public string triggerID { get; init; } = "";

    /// <summary>The game does not read it: when a buff reacts and what it does follow from <see cref="BuffInfo.buffType"/>.</summary>
    public int triggerType { get; init; }

    /// <summary>In percent; for buffs that wait for low health, the share of health below which they act.</summary>
    [Range(0, 100)]
    public int triggerChance { get; init; }

    /// <summary>How often it acts before the buff ends; without end below 1.</summary>
    public int triggerTimes { get; init; }

    /// <summary>Who gets the buff in <see cref="triggerParams"/>: 1 the unit itself, 2 the other one of attacker and victim.</summary>
    public int targetType { get; init; }

    /// <inheritdoc cref="triggerType"/>
    public int triggerEffectType { get; init; }

    /// <summary>A row of Buff, or a number in percent.</summary>
    public string triggerParams { get; init; } = "";
}

[SerializerType(typeof(TriggerPackageSerializer), "TriggerPackage")]
public class TriggerPackageSerializer : KeySerializer<string, TriggerPackageInfo>
{
    public TriggerPackageInfo? GetTriggerInfo(string triggerEffectPkg) => Find(triggerEffectPkg);
}
