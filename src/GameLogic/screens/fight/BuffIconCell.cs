namespace GameLogic.Screens;

/// <summary>The icon of one buff in a list of them. Its item is the icon's short name.</summary>
public class BuffIconCell : SharpScrollCell
{
    private CRawImage? m_cRawImage;

    public override void Init()
    {
        base.Init();
        m_cRawImage = GetChild<CRawImage>("icon");
    }

    public override void SetData(object? data)
    {
        base.SetData(data);
        UGUIUtility.SetRawImage(m_cRawImage, API.Asset.GetPath((string)data!));
    }

    public override void ClearData()
    {
        if (m_cRawImage != null)
        {
            m_cRawImage.Clear();
        }
        base.ClearData();
    }
}
