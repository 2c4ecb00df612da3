namespace GameLogic.Screens;

/// <summary>A main skill to choose.</summary>
public class MainSkillCell : SkillSelectCell
{
    public static readonly Color s_defaultColor = new(99f / 255f, 151f / 255f, 221f / 255f);
    public static readonly Color s_selectColor = new(126f / 255f, 127f / 255f, 1f);

    private BoxItem? m_boxItem;

    public override void Init()
    {
        m_boxItem = BoxItem.Take(GetGameObject("Box"));
        base.Init();
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        MainSkillItem item = (MainSkillItem)data!;
        m_boxItem!.Show(item, null);
        ShowItem(item, selected ? s_selectColor : s_defaultColor);
        SkillTexts.Write(m_txtDesc, SkillTexts.FindSkill(item.itemId) is { } skill ? SkillTexts.GetDescription(item.itemId, skill) : "");
        SkillTexts.Write(m_txtTag, SkillTexts.GetAssistTags(item));
    }

    public override void Destroy()
    {
        BoxItem.GiveBack(ref m_boxItem);
        base.Destroy();
    }
}
