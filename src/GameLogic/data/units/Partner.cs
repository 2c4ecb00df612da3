using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>Somebody whom the hero can call to his side. The Add values count for each level of the hero; he passes on so many percent as the inherit values say.</summary>
public class PartnerInfo
{
    public int iD { get; init; }

    [Key]
    public string enemyID { get; init; } = "";

    public string enemyName { get; init; } = "";

    /// <summary>The behaviour tree.</summary>
    [RowOf(typeof(AssetsInfo))]
    public string activeType { get; init; } = "";

    public int level { get; init; }

    [RowOf(typeof(SkillitemInfo))]
    public string[] normalSkill { get; init; } = [];

    [Range(1, int.MaxValue)]
    public int baseHP { get; init; }

    public int hPAdd { get; init; }

    public int inheritHP { get; init; }

    [Range(1, int.MaxValue)]
    public int baseAtk { get; init; }

    public int atkAdd { get; init; }

    public int inheritAtk { get; init; }

    /// <summary>The time of an attack in hundredths of a second.</summary>
    [Range(1, 1000)]
    public int baseAtkSpd { get; init; }

    public int baseDef { get; init; }

    public int defAdd { get; init; }

    public int inheritDef { get; init; }

    [Range(1, int.MaxValue)]
    public int baseHit { get; init; }

    public int baseEvd { get; init; }

    /// <summary>World units a second.</summary>
    [Range(1, 30)]
    public int baseSpd { get; init; }

    public int baseCrt { get; init; }

    public int baseCrtDmg { get; init; }

    public int extraBuff { get; init; }

    public int atkRadius { get; init; }

    [RowOf(typeof(RadiusTypeInfo)), Range(1, int.MaxValue)]
    public int radiusType { get; init; }

    public int sight { get; init; }

    /// <summary>In seconds.</summary>
    [Range(1.0, 3600.0)]
    public float lifeTime { get; init; }

    [RowOf(typeof(AssetsInfo))]
    public string model { get; init; } = "";
}

[SerializerType(typeof(PartnerSerializer), "Partner")]
public class PartnerSerializer : KeySerializer<string, PartnerInfo>
{
    public PartnerInfo? GetInfoById(string modelId) => Find(modelId, "PartnerSerializer::GetInfoById not found , modelId = ");
}
