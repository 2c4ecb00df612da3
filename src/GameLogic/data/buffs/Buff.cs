using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>An effect on a unit that lasts for a while, or for as long as the unit lives.</summary>
public class BuffInfo
{
    public int id { get; init; }

    [Key]
    public string buffID { get; init; } = "";

    /// <summary>The group in which <see cref="classifyUnique"/> holds.</summary>
    public int buffTypeID { get; init; }

    public int buffIntensity { get; init; }

    /// <summary>Which class of buffs it is; those from 5 on react to what happens in a fight.</summary>
    [Range(0, 22)]
    public int buffType { get; init; }

    /// <summary>What becomes of a second one: 0 both hold, 1 the stronger one holds, else the first. Those that react always hold.</summary>
    public int isUnique { get; init; }

    /// <summary>The same for two different ones of a group.</summary>
    public int classifyUnique { get; init; }

    [RowOf(typeof(AttrPackageInfo))]
    public string extraAtrPkg { get; init; } = "";

    /// <summary>With any value but 0 the unit can cast nothing meanwhile.</summary>
    public int controlType { get; init; }

    [RowOf(typeof(TriggerPackageInfo))]
    public string triggerEffectPkg { get; init; } = "";

    /// <summary>In seconds; without end for 0 and less.</summary>
    public float lifeTime { get; init; }

    /// <summary>The game does not read it.</summary>
    public int clearable { get; init; }

    [RowOf(typeof(AssetsInfo))]
    public string buffEffect { get; init; } = "";

    [RowOf(typeof(AssetsInfo))]
    public string iconName { get; init; } = "";
}

[SerializerType(typeof(BuffSerializer), "Buff")]
public class BuffSerializer : KeySerializer<string, BuffInfo>
{
    public BuffInfo? GetBuffInfo(string buffId) => Find(buffId);
}
