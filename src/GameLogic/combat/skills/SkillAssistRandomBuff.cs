namespace GameLogic.Combat;

/// <summary>What an assist skill changes in the numbers of its main skill. The keys say how: 1 and 2 add, 3 and 4 multiply.</summary>
public class SkillAssistRandomBuff
{
    public long uniqueId { get; private set; }

    /// <summary>The chance, up to 1, of the <see cref="extraEffect"/>.</summary>
    public float extraEffectRatio { get; private set; }

    /// <summary>A buff, or empty.</summary>
    public string extraEffect { get; private set; } = "";

    public int needMPKey { get; private set; }

    public float needMPVaule { get; private set; }

    public int castTimeKey { get; private set; }

    public int castTimeVaule { get; private set; }

    public int elementTypeKey { get; private set; }

    public float[] elementTypeValue { get; private set; } = [];

    public float elementTypeRatio { get; private set; }

    public int coolDownKey { get; private set; }

    public float coolDownVaule { get; private set; }

    /// <summary>Reads the record from the store's cursor on.</summary>
    public void ReadStore(VarStore varStore)
    {
        uniqueId = varStore.GetInt64();
        needMPKey = varStore.GetInt();
        needMPVaule = varStore.GetFloat();
        castTimeKey = varStore.GetInt();
        castTimeVaule = varStore.GetInt();
        elementTypeKey = varStore.GetInt();
        elementTypeRatio = varStore.GetFloat();
        elementTypeValue = new float[varStore.GetInt()];
        for (int i = 0; i < elementTypeValue.Length; i++)
        {
            elementTypeValue[i] = varStore.GetFloat();
        }
        coolDownKey = varStore.GetInt();
        coolDownVaule = varStore.GetFloat();
        extraEffectRatio = varStore.GetFloat();
        extraEffect = varStore.GetString();
    }
}
