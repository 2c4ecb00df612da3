using System.Numerics;

namespace GameLogic.Screens;

/// <summary>A bubble over somebody in the town, which can be tapped.</summary>
public abstract class BaseTipHead(string assetId, string buttonPath) : BaseHead
{
    private Vector3 m_worldPos;
    private TalkTipWarp? m_objectWarp;
    private CButton? m_button;

    /// <summary>Whom the bubble belongs to.</summary>
    protected TriggerId m_triggerId;

    public override Vector3 postion3D => m_worldPos;

    public override Vector2 postion2D
    {
        get => m_objectWarp!.rectTransform.AnchoredPosition;
        set => m_objectWarp!.rectTransform.AnchoredPosition = value;
    }

    public void Load(TriggerId triggerId, Vector3 worldPos)
    {
        m_triggerId = triggerId;
        Load(assetId, "", worldPos);
    }

    /// <param name="content">Not shown: the bubble is a picture.</param>
    public virtual void Load(string assetId, string content, Vector3 worldPos)
    {
        m_worldPos = worldPos;
        m_objectWarp = Take<TalkTipWarp>(assetId);
        m_button = UGUIUtility.GetChild<CButton>(buttonPath, m_gameObject);
        if (m_button != null)
        {
            m_button.Clicked.Add(OnClickHandler);
        }
    }

    public override void Recycle()
    {
        // The hero has walked away from whom he talks to.
        API.UIService.Close<DialoguePanelService>();
        if (m_button != null)
        {
            m_button.Clicked.Remove(OnClickHandler);
            m_button = null;
        }
        GiveBack(ref m_objectWarp);
    }

    protected abstract void OnClickHandler();
}
