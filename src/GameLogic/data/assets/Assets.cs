using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>The short name by which the game and its tables ask for an asset.</summary>
public class AssetsInfo
{
    public int iD { get; init; }

    [Key]
    public string name { get; init; } = "";

    [AssetPath]
    public string path { get; init; } = "";
}

[SerializerType(typeof(AssetsSerializer), "Assets", isResident: true)]
public class AssetsSerializer : RowSerializer<AssetsInfo>
{
    public AssetsInfo[] assets => mArrays;
}
