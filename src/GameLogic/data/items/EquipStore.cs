using System.ComponentModel.DataAnnotations;

namespace GameLogic.Data;

/// <summary>An offer of the equipment shop.</summary>
public class EquipStoreInfo
{
    [Key]
    public int iD { get; init; }

    /// <summary>What is sold together.</summary>
    [RowOf(typeof(EquipmentInfo))]
    public string[] equipID { get; init; } = [];

    /// <summary>Below 1 a single piece, else the number of the suit.</summary>
    public int classify { get; init; }

    [Range(0, int.MaxValue)]
    public int price { get; init; }
}

[SerializerType(typeof(EquipStoreSerializer), "EquipStore")]
public class EquipStoreSerializer : RowSerializer<EquipStoreInfo>
{
    private EquipStoreInfo[] m_singles = [];
    private EquipStoreInfo[] m_suits = [];

    public override void Init()
    {
        m_singles = Array.FindAll(mArrays, static offer => offer.classify < 1);
        m_suits = Array.FindAll(mArrays, static offer => offer.classify >= 1);
        base.Init();
    }

    public override void Destroy()
    {
        m_singles = m_suits = [];
        base.Destroy();
    }

    public EquipStoreInfo[] GetSingleStoreInfo() => m_singles;

    public EquipStoreInfo[] GetSuitStoreInfo() => m_suits;
}
