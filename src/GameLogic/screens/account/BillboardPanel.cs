using System.Numerics;
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>The announcements: a list of them, and the one that is being read.</summary>
public class BillboardPanel() : SharpIPanel("BillboardPanel")
{
    private SharpLoopScrollRect? m_loopVerticalScroll;
    private ScrollView? m_view;
    private CTextMesh? m_content;
    private CText? m_name;

    public override void OnStart()
    {
        m_loopVerticalScroll = GetChild<SharpLoopScrollRect>("Root/LeftScroll");
        if (m_loopVerticalScroll != null)
        {
            m_loopVerticalScroll.SetCellClass<ActivityCellItem>();
            m_loopVerticalScroll.AddEventListener(ActivityCellItem.CLICKACTIVITYITEM, OnClickItem);
        }
        m_name = GetChild<CText>("Root/RightPart/imgTitle/Title");
        BindButtonClick("Root/btnClose", () => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null));
        m_view = GetChild<ScrollView>("Root/RightPart/ScrollView");
        m_content = GetChild<CTextMesh>("Root/RightPart/ScrollView/Viewport/Content");
        if (m_content != null)
        {
            m_content.LinkClicked.Add(Device.OpenPage);
        }
        base.OnStart();
    }

    /// <summary>Shows an announcement to read.</summary>
    public void SetCurrent(Config.ActivityInfo? info)
    {
        if (info is null)
        {
            return;
        }
        if (m_name != null)
        {
            m_name.text = info.Name;
        }
        if (m_content != null && m_content.text != info.Text)
        {
            m_content.text = info.Text;
            // Read from the beginning, wherever the last one was scrolled to.
            m_content.RectTransform.AnchoredPosition = Vector2.Zero;
            m_view!.StopMovement();
        }
    }

    public void SetList(List<Config.ActivityInfo> list)
    {
        if (m_loopVerticalScroll != null)
        {
            m_loopVerticalScroll.SetObjectsToFill(list);
            m_loopVerticalScroll.RefreshCells(false);
        }
    }

    private void OnClickItem(VarStore varStore) => DispatchEvent(ActivityCellItem.CLICKACTIVITYITEM, varStore.Clone());
}
