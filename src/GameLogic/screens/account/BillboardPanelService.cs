using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>Keeps the announcement board up to date: what is selected, and what has been read.</summary>
public class BillboardPanelService : PanelService<BillboardPanel>
{
    // What the player has chosen last; nothing at first.
    private int m_activityType;
    private int m_activityIndex;

    protected override BillboardPanel? ShowPanel(VarStore? varStore) => API.Gui.ShowPanelHigher<BillboardPanel>(varStore);

    protected override void Listen()
    {
        On(BaseIPanel.PANELEVENT_SHOW, _ => FreshPanel());
        On(DisEventDefine.UIEVENT_CLOSE, OnCloseHandler);
        On(ActivityCellItem.CLICKACTIVITYITEM, OnClickItem);
    }

    private void FreshPanel()
    {
        Config.SetActivityRead(m_activityIndex);
        List<Config.ActivityInfo> all = [.. Config.AnnouncementDic.Values];
        Config.ActivityInfo? selected = m_activityType == Config.ActivityInfo.Type_Announcement ? all.Find(info => info.Index == m_activityIndex) : null;
        selected ??= all.FirstOrDefault();
        all.ForEach(info => info.Select = info == selected);
        m_panel?.SetCurrent(selected);
        m_panel?.SetList(all);
    }

    private void OnClickItem(VarStore varStore)
    {
        if (varStore.GetObject(0) is Config.ActivityInfo info)
        {
            (m_activityType, m_activityIndex) = (info.Type, info.Index);
            FreshPanel();
        }
    }

    private void OnCloseHandler(VarStore varStore) => API.UIService.Close<BillboardPanelService>();
}
