namespace GameLogic.Screens;

/// <summary>An announcement in the list.</summary>
public class ActivityCellItem : SharpScrollCell
{
    /// <summary>The player wants to read it: object ActivityInfo.</summary>
    public const int CLICKACTIVITYITEM = 10001;

    private RectTransform? m_mSelect;
    private CImage? m_mIcon;
    private CText? m_mName;
    private RectTransform? m_mNew;

    public override void Init()
    {
        m_mSelect = GetChild<RectTransform>("BtnActivity/imgSelected");
        m_mIcon = GetChild<CImage>("BtnActivity/imgTextBg");
        m_mName = GetChild<CText>("BtnActivity/Text");
        m_mNew = GetChild<RectTransform>("BtnActivity/New");
        BindButtonClick("BtnActivity", OnClickItem);
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        if (data is Config.ActivityInfo info)
        {
            UGUIUtility.SetActive(m_mSelect, info.Select);
            m_mIcon!.ChangeSprite(info.Icon);
            m_mName!.text = info.Name;
            UGUIUtility.SetActive(m_mNew, info is { IsNew: true, IsRead: false });
        }
    }

    private void OnClickItem()
    {
        if (m_data is Config.ActivityInfo info)
        {
            DispatchEvent(CLICKACTIVITYITEM, VarStore.CreateVarStore().AddObject(info));
        }
    }
}
