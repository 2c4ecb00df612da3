using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>
/// The ranges from which the changes to a main skill's numbers are drawn. Each begins with how it works: 1 adds, 3 multiplies,
/// 5 turns one element into another.
/// </summary>
public class SkillBuffInfo
{
    public int iD { get; init; }

    [Key]
    public string skillID { get; init; } = "";

    public IIL_KeyValue castTime { get; init; } = new();

    /// <summary>From the third value on the elements that it is about.</summary>
    public IFL_KeyValue elementType { get; init; } = new();

    public IFL_KeyValue coolDown { get; init; } = new();

    public IFL_KeyValue needMP { get; init; } = new();

    /// <summary>The range of the chance of <see cref="extraEffect"/>.</summary>
    [Range(0.0, 1.0)]
    public float[] extraRatio { get; init; } = [];

    [RowOf(typeof(BuffInfo))]
    public string extraEffect { get; init; } = "";
}

[SerializerType(typeof(SkillBuffSerializer), "SkillBuff")]
public class SkillBuffSerializer : KeySerializer<string, SkillBuffInfo>
{
    public SkillBuffInfo? GetSkillBuff(string skillBuffId) => Find(skillBuffId);
}
