using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>What monsters leave, levels give and caskets hold, for the game server, which draws it.</summary>
public class DropPackageInfo
{
    public int iD { get; init; }

    [Key]
    public string packageID { get; init; } = "";

    /// <summary>1: the weights are thousandths, and what is missing to 1000 brings nothing. 2: something comes in any case.</summary>
    [Range(1, 2)]
    public int packageType { get; init; }

    /// <summary>Items with their weights.</summary>
    public SI_KeyValue[] dropList { get; init; } = [];
}

[SerializerType(typeof(DropPackageSerializer), "DropPackage")]
public class DropPackageSerializer : KeySerializer<string, DropPackageInfo>
{
    public DropPackageInfo? GetPackInfo(string packageId) => Find(packageId);
}
