namespace GameLogic.Data;

/// <summary>What an assist skill changes in the parameters of a main skill, "correction;correction;...".</summary>
public class SkillCorrList : CustomKeyValue
{
    public SkillCorrection[] values { get; private set; } = [];

    public override bool SetValue(string strValue)
    {
        string[] parts = StringUtils.Split(strValue, ';', StringSplitOptions.RemoveEmptyEntries);
        values = new SkillCorrection[parts.Length];
        bool isRead = true;
        for (int i = 0; i < parts.Length; i++)
        {
            values[i] = new SkillCorrection();
            isRead &= values[i].SetValue(parts[i]);
        }
        return isRead;
    }
}
