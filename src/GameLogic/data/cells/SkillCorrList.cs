namespace GameLogic.Data;

/// <summary>What an assist skill changes in the parameters of a main skill, "correction;correction;...".</summary>
public class SkillCorrList : CustomKeyValue
{
    private SkillCorrection[] m_values = [];

    public SkillCorrection[] values => m_values;

    public override bool SetValue(string strValue) => ReadAll(strValue, ';', static (correction, text) => correction.SetValue(text), out m_values);
}
