using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>A list of skills of which one is chosen for a slot.</summary>
public abstract class SkillSelectPanel<TCell>(string prefabId) : SharpIPanel(prefabId) where TCell : SkillSelectCell
{
    private SharpLoopVerticalRect? m_loopScrollRect;
    private CText? m_txtEmpty;
    private CButton? m_btnMask;
    private CButton? m_btnClose;

    public override void OnStart()
    {
        base.OnStart();
        m_loopScrollRect = GetChild<SharpLoopVerticalRect>("Root/LoopScroll Rect");
        if (m_loopScrollRect != null)
        {
            m_loopScrollRect.SetCellClass<TCell>();
            m_loopScrollRect.AddEventListener(SkillSelectCell.SKILLSELECTCELL_USE_EVENT, OnUseSkillHandler);
            m_loopScrollRect.AddEventListener(SkillSelectCell.SKILLSELECTCELL_UNUSE_EVENT, OnUnUseSkillHandler);
        }
        m_txtEmpty = GetChild<CText>("Root/Empty");
        m_btnMask = BindButtonClick("Root/btnMask", OnClickBtnMaskHandler);
        m_btnClose = BindButtonClick("Root/Card/Title/btnClose", OnClickBtnMaskHandler);
    }

    public override void OnDestroy()
    {
        if (m_loopScrollRect != null)
        {
            m_loopScrollRect.RemoveEventListener(SkillSelectCell.SKILLSELECTCELL_USE_EVENT, OnUseSkillHandler);
            m_loopScrollRect.RemoveEventListener(SkillSelectCell.SKILLSELECTCELL_UNUSE_EVENT, OnUnUseSkillHandler);
        }
        UnBindButtonClick(m_btnMask, OnClickBtnMaskHandler);
        UnBindButtonClick(m_btnClose, OnClickBtnMaskHandler);
        base.OnDestroy();
    }

    /// <summary>Shows the skills; the one in this slot comes first, then those in use.</summary>
    protected void ShowSkills(List<SkillItemBase> items, long uniqueId)
    {
        UGUIUtility.SetActive(m_txtEmpty, items.Count == 0);
        items.Sort((a, b) => Rank(a).CompareTo(Rank(b)));
        if (m_loopScrollRect != null)
        {
            m_loopScrollRect.SetObjectsToFill(items);
            m_loopScrollRect.m_SelectedIndex = items.FindIndex(item => item.uniqueId == uniqueId);
            m_loopScrollRect.RefreshCells(true);
        }

        (int, bool) Rank(SkillItemBase item) => ((int)item.locatType, item.uniqueId != uniqueId);
    }

    /// <summary>Appends what the service needs to know besides the hero, the skill and its table id.</summary>
    protected virtual VarStore AddSlot(VarStore varStore) => varStore;

    private void OnUseSkillHandler(VarStore varStore) => DispatcherSkillEvent(SkillSelectCell.SKILLSELECTCELL_USE_EVENT, varStore.GetInt64(), varStore.GetString());

    private void OnUnUseSkillHandler(VarStore varStore) => DispatcherSkillEvent(SkillSelectCell.SKILLSELECTCELL_UNUSE_EVENT, varStore.GetInt64(), varStore.GetString());

    private void DispatcherSkillEvent(int eventId, long uniqueId, string itemId)
    {
        DispatchEvent(eventId, AddSlot(VarStore.CreateVarStore().AddString(UnitManager.Ins.player!.unitId).AddInt64(uniqueId).AddString(itemId)));
        OnClickBtnMaskHandler();
    }

    private void OnClickBtnMaskHandler() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
}
