using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>An area in which attacks hit.</summary>
public class RadiusTypeInfo
{
    [Key]
    public int id { get; init; }

    /// <summary>0 a single unit, 1 a sector, 2 a circle, 3 a rectangle.</summary>
    [Range(0, 3)]
    public int radiusType { get; init; }

    /// <summary>The outer radius, or a rectangle's length.</summary>
    [Range(0.0, 100.0)]
    public float radiusMax { get; init; }

    /// <summary>The inner radius, or a rectangle's width.</summary>
    [Range(0.0, 100.0)]
    public float radiusMin { get; init; }

    /// <summary>The whole angle that the area covers, in degrees.</summary>
    [Range(0, 360)]
    public int radiusAngle { get; init; }

    /// <summary>0 places the area at the attacker, else it lies at the unit that is attacked.</summary>
    public int reference { get; init; }
}

[SerializerType(typeof(RadiusTypeSerializer), FileName)]
public class RadiusTypeSerializer : KeySerializer<int, RadiusTypeInfo>
{
    public const string FileName = "RadiusType";

    public RadiusTypeInfo? GetRangInfo(int id) => Find(id);
}
