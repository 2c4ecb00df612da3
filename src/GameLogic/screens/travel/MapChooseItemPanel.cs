namespace GameLogic.Screens;

/// <summary>Offers all levels of one kind, and shows what can be found in the chosen one.</summary>
public class MapChooseItemPanel() : MapChooseBasePanel("MapChooseItemPanel")
{
    private const float SELECT_SECONDS = 0.1f;

    private SharpLoopVerticalRect? m_loopVerticalScroll;
    private SharpLoopVerticalRect? m_loopLoopScrollBag;
    private RectTransform? m_ground;
    private CText? m_txtChapter;
    private CToggleGroup? m_tgpGroup;
    private FightMapType m_mapType;
    private GameLevelConfigInfo[] m_levels = [];
    private OnceTime? m_selectLater;

    public override void OnStart()
    {
        m_loopVerticalScroll = GetChild<SharpLoopVerticalRect>("Root/LoopVerticalScroll");
        m_loopVerticalScroll!.SetCellClass<MapChooseCell>();
        m_txtChapter = GetChild<CText>("Root/Chapter");
        m_tgpGroup = GetChild<CToggleGroup>("Root/LoopVerticalScroll");
        m_tgpGroup!.OnNotifyToggleOnEvent.Add(OnToggleHandler);
        m_loopLoopScrollBag = GetChild<SharpLoopVerticalRect>("Root/Bottom/LoopScrollBag");
        m_loopLoopScrollBag!.SetCellClass<MapDropItemCell>();
        m_ground = GetChild<RectTransform>("Root/Bottom");
        m_loopLoopScrollBag.AddEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnSelecteCellHandler);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        m_mapType = (FightMapType)varStore.GetEnum();
        m_levels = API.Serializer.GetSerializer<GameLevelConfigSerializer>()!.GetTypeLevelInfos((int)m_mapType)?.Values.ToArray() ?? [];
        m_txtChapter!.text = API.Text.GetUIString("UI_MapChoosePanel_Title_" + m_mapType);
        m_loopVerticalScroll!.m_SelectedIndex = -1;
        m_loopVerticalScroll.SetObjectsToFill(m_levels);
        m_loopVerticalScroll.RefreshCells(true);
        ShowDrops(m_levels.FirstOrDefault());
        m_selectLater = OnceTime.Get();
        m_selectLater.Once(SELECT_SECONDS, () =>
        {
            m_selectLater = null;
            m_tgpGroup!.SetIndex(Math.Min(1, m_levels.Length - 1));
        });
    }

    public override void OnHide()
    {
        base.OnHide();
        if (m_selectLater is not null)
        {
            OnceTime.Release(m_selectLater);
            m_selectLater = null;
        }
    }

    public override void OnDestroy()
    {
        if (m_loopLoopScrollBag != null)
        {
            m_tgpGroup!.OnNotifyToggleOnEvent.Remove(OnToggleHandler);
            m_loopLoopScrollBag.RemoveEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnSelecteCellHandler);
        }
        base.OnDestroy();
    }

    protected override void OnClickStartHandler()
    {
        // Not what the toggles say: rows are used again, so one that is on may show another level by now.
        if (m_loopVerticalScroll!.SelectedObject is GameLevelConfigInfo level)
        {
            EnterLevel(m_mapType, level.levelID, isLoop: true);
        }
    }

    private void OnToggleHandler(CToggle toggle)
    {
        int index = Array.FindIndex(m_levels, level => level.levelID == toggle.ToggleIndex);
        if (index >= 0 && index != m_loopVerticalScroll!.m_SelectedIndex)
        {
            m_loopVerticalScroll.m_SelectedIndex = index;
            ShowDrops(m_levels[index]);
        }
    }

    private void ShowDrops(GameLevelConfigInfo? level) => BoxList.Show(m_loopLoopScrollBag!, null, m_ground!, level?.dropListShow ?? []);

    private void OnSelecteCellHandler(VarStore varStore) => DispatchEvent(SharpScrollCell.CELL_SELECT_EVENT, varStore.Clone());
}
