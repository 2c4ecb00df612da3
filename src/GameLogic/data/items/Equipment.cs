using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>Where equipment is worn.</summary>
public enum EquipType
{
    Weapon,
    Helmet,
    Gloves,
    Clothes,
    Shoes,
    Necklace,
    Length,
}

public class EquipmentInfo
{
    [Key]
    public string id { get; init; } = "";

    /// <summary>One of <see cref="EquipType"/>.</summary>
    [Range(0, (int)EquipType.Length - 1)]
    public int equipType { get; init; }

    /// <summary>The hero's level from which on he can wear it.</summary>
    public int level { get; init; }

    /// <summary>Normal, magic, rare or unique.</summary>
    [Range(0, 3)]
    public int quality { get; init; }

    /// <summary>How good a kind of equipment is: the level for which it is made counts for more than its quality.</summary>
    public int rank => level * 4 + quality;

    /// <summary>The skill that a weapon brings.</summary>
    [RowOf(typeof(SkillitemInfo))]
    public string normalSkill { get; init; } = "";

    /// <summary>What each piece has, "attribute,least,most;...".</summary>
    public string baseAttr { get; init; } = "";

    /// <summary>How many more attributes it gets, each number with its weight.</summary>
    public II_KeyValue[] randCount { get; init; } = [];

    /// <summary>From which attributes those are drawn, as in <see cref="baseAttr"/>.</summary>
    public string randAttr { get; init; } = "";

    [RowOf(typeof(BuffInfo))]
    public string extraBuff { get; init; } = "";

    [RowOf(typeof(SkillBuffInfo))]
    public string skillBuff { get; init; } = "";

    /// <summary>The game does not read it.</summary>
    public string legend { get; init; } = "";

    [Range(0, int.MaxValue)]
    public int sellPrice { get; init; }

    [RowOf(typeof(AssetsInfo))]
    public string icon { get; init; } = "";
}

[SerializerType(typeof(EquipmentSerializer), "Equipment", isResident: true)]
public class EquipmentSerializer : KeySerializer<string, EquipmentInfo>
{
    public EquipmentInfo? GetEquipInfo(string equipId) => Find(equipId, "EquipmentSerializer::GetEquipInfo not found ,equipId = ");

    public string GetRandomId() => mArrays[Chance.Range(0, mArrays.Length)].id;
}
