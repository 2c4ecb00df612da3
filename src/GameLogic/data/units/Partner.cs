using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>Somebody whom the hero can call to his side. The Add values count for each level of the hero; the inherit values say how many percent of his own numbers he passes on.</summary>
public class PartnerInfo : CreatureInfo
{
    public int hPAdd { get; init; }

    public int inheritHP { get; init; }

    public int atkAdd { get; init; }

    public int inheritAtk { get; init; }

    public int defAdd { get; init; }

    public int inheritDef { get; init; }

    /// <summary>In seconds.</summary>
    [Range(1.0, 3600.0)]
    public float lifeTime { get; init; }
}

[SerializerType(typeof(PartnerSerializer), "Partner")]
public class PartnerSerializer : KeySerializer<string, PartnerInfo>
{
    public PartnerInfo? GetInfoById(string modelId) => Find(modelId, "PartnerSerializer::GetInfoById not found , modelId = ");
}
