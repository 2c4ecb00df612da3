using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>What an assist skill changes in the main skill into which it is inlaid.</summary>
public class AssistSkillInfo
{
    public int iD { get; init; }

    [Key]
    public string skillID { get; init; } = "";

    /// <summary>The tag that a main skill must have.</summary>
    public string effectTag { get; init; } = "";

    /// <summary>The tags that the main skill gets.</summary>
    public string[] skillTag { get; init; } = [];

    /// <summary>
    /// 1 puts <see cref="replaceValue"/> in the place of every fragment of the types in <see cref="replaceTypes"/>,
    /// 2 before the fragment whose index stands there; any other value changes no fragment.
    /// </summary>
    [Range(0, 2)]
    public int updateType { get; init; }

    public int[] replaceTypes { get; init; } = [];

    public IS_KeyValue replaceValue { get; init; } = new();

    public SkillCorrList skillValue { get; init; } = new();
}

[SerializerType(typeof(AssistSkillSerializer), "AssistSkill")]
public class AssistSkillSerializer : KeySerializer<string, AssistSkillInfo>
{
    public AssistSkillInfo? GetAssistSkill(string skillId) => Find(skillId);
}
