using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

public enum SkillItemType
{
    /// <summary>A main skill that nobody owns: those of monsters, partners and weapons.</summary>
    None,
    Main,
    Assists,
}

/// <summary>An item through which a skill is owned, shown and sold.</summary>
public class SkillitemInfo
{
    public int iD { get; init; }

    [Key]
    public string itemID { get; init; } = "";

    [EnumDataType(typeof(SkillItemType))]
    public int itemType { get; init; }

    /// <summary>A row of AssistSkill for assist skills, else one of Skill.</summary>
    public string skillID { get; init; } = "";

    /// <summary>From which ranges the changes of an assist skill are drawn.</summary>
    [RowOf(typeof(SkillBuffInfo))]
    public string skillBuff { get; init; } = "";

    [Range(0, int.MaxValue)]
    public int sellPrice { get; init; }

    [RowOf(typeof(AssetsInfo))]
    public string icon { get; init; } = "";
}

[SerializerType(typeof(SkillItemSerializer), "SkillItem")]
public class SkillItemSerializer : KeySerializer<string, SkillitemInfo>
{
    public int length => mArrays.Length;

    public SkillitemInfo? GetSkillItem(string itemId) => Find(itemId, "SkillItemSerializer::GetSkillItem not found , itemId = ");
}
