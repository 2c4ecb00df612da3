using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

public enum SkillTargetType
{
    None,
    Target,
    Self,
    Friendly,
}

/// <summary>What a main skill does, stage by stage, and its numbers. Segments are counted from 1.</summary>
public class SkillInfo
{
    public int id { get; init; }

    [Key]
    public string skillID { get; init; } = "";

    /// <summary>The number under which the class is registered that plays the skill.</summary>
    public int skillType { get; init; }

    [EnumDataType(typeof(SkillTargetType))]
    public int targetType { get; init; }

    public SkillSegment[] skillValue { get; init; } = [];

    /// <summary>Numbers as text; the player sees those up to 8999.</summary>
    public string[] skillTag { get; init; } = [];

    /// <summary>In hundredths of a second.</summary>
    [Range(1, 1000)]
    public float castTime { get; init; }

    [Range(0, int.MaxValue)]
    public int needMP { get; init; }

    /// <summary>Seconds after the cast began, one for each segment. A cast ends after 5.</summary>
    [Range(0.0, 5.0, MaximumIsExclusive = true)]
    public float[] hitTime { get; init; } = [];

    [RowOf(typeof(AssetsInfo))]
    public string hitEffect { get; init; } = "";

    /// <summary>The shares of physical, fire, ice, thunder and chaos damage.</summary>
    [Range(0.0, 10.0)]
    public float[] elementType { get; init; } = [];

    /// <summary>One for each segment.</summary>
    [Range(0.0, 100.0)]
    public float[] skillIntensity { get; init; } = [];

    /// <summary>The chance of <see cref="addEffect"/>.</summary>
    [Range(0.0, 1.0)]
    public float effAddRatio { get; init; }

    /// <summary>One for each segment, or none at all; "null" stands for a segment without one.</summary>
    [RowOf(typeof(BuffInfo))]
    public string[] addEffect { get; init; } = [];

    /// <summary>In seconds.</summary>
    [Range(0.0, 600.0)]
    public float coolDown { get; init; }

    [RowOf(typeof(AssetsInfo))]
    public string iconName { get; init; } = "";
}

[SerializerType(typeof(SkillSerializer), "Skill")]
public class SkillSerializer : KeySerializer<string, SkillInfo>
{
    public SkillInfo? GetSkllInfo(string skillId) => Find(skillId, "SkillSerializer::GetSkllInfo not found , skillId = ");
}
