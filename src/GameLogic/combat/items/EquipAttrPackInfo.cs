namespace GameLogic.Combat;

/// <summary>The attributes of a piece of equipment.</summary>
public class EquipAttrPackInfo
{
    private readonly List<EquipDyProp> m_baseEquipDyProps = new(3);
    private readonly List<EquipDyProp> m_randomEquipDyProps = new(5);

    /// <summary>The attributes that every piece of this kind has.</summary>
    public List<EquipDyProp> baseEquipDyProps => m_baseEquipDyProps;

    /// <summary>The further attributes that were drawn for this piece.</summary>
    public List<EquipDyProp> randomEquipDyProps => m_randomEquipDyProps;

    /// <summary>Adds the attributes from the store's cursor on.</summary>
    public void ReadStore(VarStore varStore)
    {
        Read(varStore, m_baseEquipDyProps);
        Read(varStore, m_randomEquipDyProps);
    }

    public void Clear()
    {
        m_baseEquipDyProps.Clear();
        m_randomEquipDyProps.Clear();
    }

    private static void Read(VarStore varStore, List<EquipDyProp> attributes)
    {
        for (int count = varStore.GetInt(); count > 0; count--)
        {
            attributes.Add(new EquipDyProp(varStore.GetString(), varStore.GetInt(), varStore.GetInt(), varStore.GetInt()));
        }
    }

    /// <summary>An attribute, by the name of its <see cref="Bonus"/>, and the range from which it was drawn.</summary>
    public record EquipDyProp(string key, int value, int minValue, int maxValue);
}
