namespace GameLogic.Data;

public class SpecialPackageInfo
{
    public int id { get; init; }

    public string specialID { get; init; } = "";

    public int typeID { get; init; }

    public int specialParams { get; init; }

    public int autoClear { get; init; }
}

/// <summary>Free for scripts: the game itself reads none of its rows.</summary>
[SerializerType(typeof(SpecialPackageSerializer), "SpecialPackage")]
public class SpecialPackageSerializer : RowSerializer<SpecialPackageInfo>;
