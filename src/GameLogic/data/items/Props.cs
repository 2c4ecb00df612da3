using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>An item that is used up.</summary>
public class PropsInfo
{
    public int iD { get; init; }

    [Key]
    public string propsID { get; init; } = "";

    /// <summary>0 turns it into equipment; nothing else can be done yet.</summary>
    public byte useType { get; init; }

    public byte level { get; init; }

    /// <summary>Normal, magic, rare or unique.</summary>
    [Range(0, 3)]
    public byte quality { get; init; }

    [Range(0, int.MaxValue)]
    public int sellPrice { get; init; }

    [RowOf(typeof(AssetsInfo))]
    public string icon { get; init; } = "";

    /// <summary>For a casket, what it may hold.</summary>
    [RowOf(typeof(DropPackageInfo))]
    public string extra { get; init; } = "";
}

[SerializerType(typeof(PropsSerializer), FileName)]
public class PropsSerializer : KeySerializer<string, PropsInfo>
{
    public const string FileName = "Props";

    public PropsInfo? GetPropsInfo(string itemId) => Find(itemId);
}
