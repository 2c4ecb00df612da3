using System.Numerics;

namespace GameLogic.Combat;

/// <summary>What an assist skill changes in one parameter of its main skill. The parameter's kind decides which value counts.</summary>
public class SkillCorrInfo
{
    /// <summary>Reads the record from the store's cursor on.</summary>
    public SkillCorrInfo(VarStore varStore)
    {
        key = varStore.GetString();
        overlapType = varStore.GetInt();
        valueType = (ValueTypes)varStore.GetInt();
        floatValue = varStore.GetFloat();
        strValue = varStore.GetString();
        vecValue = varStore.GetVector3();
    }

    public string key { get; private set; }

    /// <summary>How it works together with the value that is there.</summary>
    public int overlapType { get; private set; }

    public ValueTypes valueType { get; private set; }

    /// <summary>For numbers of both kinds.</summary>
    public float floatValue { get; private set; }

    /// <summary>For texts, and for yes or no.</summary>
    public string strValue { get; private set; }

    public Vector3 vecValue { get; private set; }

    public string ToDesc() => $" Key:{key} Rule:{StringUtils.ToStringNonAlloc(overlapType)} value:{StringUtils.ToStringNonAlloc(floatValue)}";
}
