namespace GameLogic.Screens;

/// <summary>An assist skill to choose.</summary>
public class AssistSkillCell : SkillSelectCell
{
    private CRawImage? m_rawIcon;

    public override void Init()
    {
        m_rawIcon = GetChild<CRawImage>("Icon");
        base.Init();
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        AssistSkillItem item = (AssistSkillItem)data!;
        SkillTexts.ShowIcon(m_rawIcon, item.itemId);
        ShowItem(item, selected ? GameDefine.SKILL_SELECT_COLOR : GameDefine.SKILL_DEFAULT_COLOR);
        SkillTexts.Write(m_txtDesc, item.assistSkillInfo is null ? "" : SkillTexts.GetDescription(item));
        SkillTexts.Write(m_txtTag, SkillTexts.GetTags(item.assistSkillInfo?.skillTag ?? []));
    }
}
