namespace GameLogic.Data;

/// <summary>A stage of a skill, "type:parameters,type:parameters,...": what happens in it, each by its fragment type.</summary>
public class SkillSegment : CustomKeyValue
{
    private IS_KeyValue[] m_values = [];

    public IS_KeyValue[] values => m_values;

    public override bool SetValue(string strValue) => ReadAll(strValue, ',', static (fragment, text) => fragment.SetValue(text), out m_values);
}
