using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>What monsters leave, for the game server, which draws it.</summary>
public class DropPackageInfo
{
    public int iD { get; init; }

    [Key]
    public string packageID { get; init; } = "";

    public int packageType { get; init; }

    /// <summary>Items with their weights.</summary>
    public SI_KeyValue[] dropList { get; init; } = [];
}

[SerializerType(typeof(DropPackageSerializer), "DropPackage")]
public class DropPackageSerializer : KeySerializer<string, DropPackageInfo>
{
    public DropPackageInfo? GetPackInfo(string packageId) => Find(packageId);
}
