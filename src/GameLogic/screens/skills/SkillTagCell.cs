namespace GameLogic.Screens;

/// <summary>A group of offers in the skill shop; its data is the group's number.</summary>
public class SkillTagCell : SharpScrollCell
{
    private CTextMesh? m_cText;
    private CToggle? m_toggle;

    public override void Init()
    {
        base.Init();
        m_cText = GetChild<CTextMesh>("toggle/txt");
        m_toggle = GetChild<CToggle>("toggle");
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        int classify = (int)data!;
        m_cText!.text = API.Text.GetUIString("Shop_SItem_" + StringUtils.ToStringNonAlloc(classify));
        m_toggle!.ToggleIndex = classify;
    }
}
