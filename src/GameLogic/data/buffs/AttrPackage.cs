using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>What a buff adds to the numbers of its unit.</summary>
public class AttrPackageInfo
{
    public int id { get; init; }

    [Key]
    public string atrPkgID { get; init; } = "";

    /// <summary>A column for each.</summary>
    public Numbers<Bonus> bonuses { get; } = new();
}

[SerializerType(typeof(AttrPackageSerializer), "AttrPackage")]
public class AttrPackageSerializer : KeySerializer<string, AttrPackageInfo>
{
    public AttrPackageInfo? GetAttr(string atrpkgId) => Find(atrpkgId);
}
