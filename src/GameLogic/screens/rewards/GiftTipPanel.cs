/*
 * Shows a waiting text until SetItemInfos brings the items, then hides it and hands the list over
 * to be filled. OnStart must come first, since it finds the children and sets the cell class that
 * the list needs for its rows. The mask and the button share one handler, which sends the close
 * event and leaves the closing to whoever listens.
 */
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>The gifts for the levels that were passed.</summary>
public class GiftTipPanel() : SharpIPanel("GiftTipPanel")
{
    private CText? m_txtWaiting;
    private CText? m_txtEmpty;
    private RectTransform? m_ground;
    private SharpLoopVerticalRect? m_loopVerticalScrollRect;
    private CButton? m_btnmask;
    private CButton? m_btnBtnSure;

    public override void OnStart()
    {
        m_btnmask = BindButtonClick("mask", OnClickClose);
        m_btnBtnSure = BindButtonClick("Root/BtnSure", OnClickClose);
        m_txtWaiting = GetChild<CText>("Root/Waiting");
        m_txtEmpty = GetChild<CText>("Root/Empty");
        // Nothing is known about the gifts yet, so the panel must not say that there are none
        // while it waits.
        UGUIUtility.SetActive(m_txtEmpty, false);
        m_ground = GetChild<RectTransform>("Root/Well");
        m_loopVerticalScrollRect = GetChild<SharpLoopVerticalRect>("Root/VerticalScrollRect");
        m_loopVerticalScrollRect!.SetCellClass<GiftCell>();
        base.OnStart();
    }

    /// <summary>Shows what has come into the bag. Until then, and when the bag is full, the gifts are still here.</summary>
    public void SetItemInfos(List<CItem> items)
    {
        UGUIUtility.SetActive(m_txtWaiting, false);
        BoxList.Show(m_loopVerticalScrollRect!, m_txtEmpty, m_ground!, items);
    }

    public override void OnDestroy()
    {
        // Both calls need the same handler that OnStart bound.
        UnBindButtonClick(m_btnmask, OnClickClose);
        UnBindButtonClick(m_btnBtnSure, OnClickClose);
        base.OnDestroy();
    }

    private void OnClickClose() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
}
