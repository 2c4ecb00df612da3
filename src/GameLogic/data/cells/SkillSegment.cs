namespace GameLogic.Data;

/// <summary>A stage of a skill, "type:parameters,type:parameters,...": what happens in it, each by its fragment type.</summary>
public class SkillSegment : CustomKeyValue
{
    public IS_KeyValue[] values { get; private set; } = [];

    public override bool SetValue(string strValue)
    {
        string[] parts = StringUtils.Split(strValue, ',', StringSplitOptions.RemoveEmptyEntries);
        values = new IS_KeyValue[parts.Length];
        bool isRead = true;
        for (int i = 0; i < parts.Length; i++)
        {
            values[i] = new IS_KeyValue();
            isRead &= values[i].SetValue(parts[i]);
        }
        return isRead;
    }
}
