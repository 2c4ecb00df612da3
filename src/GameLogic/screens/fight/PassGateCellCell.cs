namespace GameLogic.Screens;

/// <summary>A buff to choose. Scripts make lists of it.</summary>
public class PassGateCellCell : SharpScrollCell
{
    private CRawImage? m_iconImage;
    private CText? m_txtName;
    private CText? m_txtDesc;
    private CButton? m_btnUse;
    private BuffInfo? m_buffInfo;

    public override void Init()
    {
        base.Init();
        m_iconImage = GetChild<CRawImage>("Icon");
        m_txtName = GetChild<CText>("Name");
        m_txtDesc = GetChild<CText>("Desc");
        m_btnUse = BindButtonClick("BtnUse", OnClickUseHandler);
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        m_buffInfo = data as BuffInfo;
        if (m_buffInfo is { } buff)
        {
            UGUIUtility.SetRawImage(m_iconImage, API.Asset.GetPath(buff.iconName));
            SkillTexts.Write(m_txtName, API.Text.GetUIString(buff.buffID + "_Name"));
            SkillTexts.Write(m_txtDesc, API.Text.GetUIString(buff.buffID + "_Desc"));
        }
    }

    public override void Destroy()
    {
        base.Destroy();
        UnBindButtonClick(m_btnUse, OnClickUseHandler);
    }

    private void OnClickUseHandler()
    {
        if (m_buffInfo is { } buff)
        {
            DispatchEvent(CELL_SELECT_EVENT, VarStore.CreateVarStore().AddObject(buff));
        }
    }
}
