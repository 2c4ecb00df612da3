using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>All that the player owns and does not wear, in a tab for each kind, and how much room is left.</summary>
public class BagPanel : SharpIPanel
{
    /// <summary>The player sells what can be sold of a tab: int tab.</summary>
    public static readonly int SELL_BAG_ITEMS = StringHash.Of("Sell_Bag_Items");

    private const int EQUIPMENT = 0;
    private const int MAIN_SKILLS = 1;
    private const int ASSIST_SKILLS = 2;
    private const int PROPS = 3;

    /// <summary>The filter that lets everything through.</summary>
    private const int ALL_KINDS = -1;

    private readonly Question m_question = new();
    private SharpLoopScrollRect? m_loopScrollRectBag;
    private CToggleGroup? m_equipToggleGroup;
    private CToggleGroup? m_tagToggleGroup;
    private CButton? m_btnSell;
    private CanvasGroup? m_sellFade;
    private CButton? m_btnbtnClose;
    private TextTweener? m_textMeshNum;
    private CTextMesh? m_textMeshTotalNum;
    private CText? m_txtEmpty;
    private int m_selectedTag;
    private int m_selectedEquip;
    private int m_bagLimitMax;

    public BagPanel() : base("BagPanel")
    {
    }

    public override void OnStart()
    {
        m_btnbtnClose = BindButtonClick("Root/btnClose", OnClickCloseHandler);
        m_loopScrollRectBag = GetChild<SharpLoopScrollRect>("Root/Bag/LoopScrollBag");
        m_loopScrollRectBag!.SetCellClass<BagItemCell>();
        m_loopScrollRectBag.AddEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnSelecteCellHandler);
        m_btnSell = BindButtonClick("Root/Btns/Sell", OnClickSellHandler);
        m_sellFade = GetChild<CanvasGroup>("Root/Btns/Sell");
        m_textMeshNum = GetChild<TextTweener>("Root/Currency/Gold/Num");
        m_textMeshTotalNum = GetChild<CTextMesh>("Root/Num/Num");
        m_txtEmpty = GetChild<CText>("Root/Bag/Empty");
        m_equipToggleGroup = GetChild<CToggleGroup>("Root/Sort");
        m_equipToggleGroup!.OnNotifyToggleOnEvent.Add(OnEquipToggleHandler);
        m_equipToggleGroup.SelectedIndex(ALL_KINDS);
        m_tagToggleGroup = GetChild<CToggleGroup>("Root/Tag");
        m_tagToggleGroup!.OnNotifyToggleOnEvent.Add(OnTagToggleHandler);
        base.OnStart();
    }

    public override void OnShow(VarStore varStore)
    {
        base.OnShow(varStore);
        int tab = varStore is null ? EQUIPMENT : varStore.GetInt();
        m_bagLimitMax = API.Config!.bagItemMax;
        m_tagToggleGroup!.SelectedIndex(tab);
        RefreshBagInfo(tab, ALL_KINDS, true);
        m_textMeshNum!.SetValue(UnitManager.Ins.playerProp?.gold ?? 0);
    }

    public override void OnDestroy()
    {
        if (m_loopScrollRectBag != null)
        {
            m_equipToggleGroup!.OnNotifyToggleOnEvent.Remove(OnEquipToggleHandler);
            m_tagToggleGroup!.OnNotifyToggleOnEvent.Remove(OnTagToggleHandler);
            m_loopScrollRectBag.RemoveEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnSelecteCellHandler);
        }
        UnBindButtonClick(m_btnSell, OnClickSellHandler);
        UnBindButtonClick(m_btnbtnClose, OnClickCloseHandler);
        base.OnDestroy();
    }

    /// <summary>Shows the same tab anew, after a change of the bag. The list stays where it is.</summary>
    public void RefreshBagInfo() => RefreshBagInfo(m_selectedTag, m_selectedEquip, true);

    /// <summary>Shows a tab.</summary>
    /// <param name="equipType">The kind of equipment that is looked for, or -1 for all.</param>
    /// <param name="force">Whether to do so even if the tab and the kind are shown already.</param>
    public void RefreshBagInfo(int tagType, int equipType, bool force)
    {
        bool isFilterNew = tagType == EQUIPMENT && equipType != m_selectedEquip;
        if (tagType is < EQUIPMENT or > PROPS || (!force && tagType == m_selectedTag && !isFilterNew))
        {
            return;
        }
        List<CItem> items = ListPool<CItem>.Get();
        AddItems(items, tagType, equipType);
        m_loopScrollRectBag!.SetObjectsToFill(items);
        m_loopScrollRectBag.RefreshCells(tagType != m_selectedTag);
        UGUIUtility.SetActive(m_txtEmpty, items.Count == 0);
        ControlFade.SetUseful(m_sellFade, items.Count > 0);
        ListPool<CItem>.Release(items);
        SetTotalNum();
        m_selectedTag = tagType;
        if (tagType == EQUIPMENT)
        {
            m_selectedEquip = equipType;
            UGUIUtility.SetActive(m_equipToggleGroup, true);
        }
        else if (tagType != PROPS)
        {
            SetEquipGroupDefault();
        }
    }

    /// <summary>Counts to what the player has now.</summary>
    public void RefreshGold(long value) => m_textMeshNum!.SetTweenValue(value, 0f);

    /// <summary>Says how full the bag is, whatever is looked at.</summary>
    public void SetTotalNum() => m_textMeshTotalNum!.text = $"{API.DataService.bagData!.takenPlaces} / {m_bagLimitMax}";

    /// <summary>Lets all kinds of equipment through again and hides the choice.</summary>
    public void SetEquipGroupDefault()
    {
        m_selectedEquip = ALL_KINDS;
        m_equipToggleGroup!.SelectedIndex(ALL_KINDS);
        UGUIUtility.SetActive(m_equipToggleGroup, false);
    }

    private static void AddItems(List<CItem> items, int tagType, int equipType)
    {
        BagDataService bag = API.DataService.bagData!;
        switch (tagType)
        {
            case EQUIPMENT:
                AddEquips(items, equipType);
                break;
            case MAIN_SKILLS:
                AddSkills(items, SkillItemType.Main);
                break;
            case ASSIST_SKILLS:
                AddSkills(items, SkillItemType.Assists);
                break;
            default:
                items.AddRange(bag.GetPropsItems());
                break;
        }
    }

    /// <summary>Appends the bag's equipment of a kind, or all of it (-1). Pieces that the tables have no longer are only in the latter.</summary>
    internal static void AddEquips(List<CItem> items, int equipType)
    {
        EquipmentSerializer table = API.Serializer.GetSerializer<EquipmentSerializer>()!;
        foreach (CItem item in API.DataService.bagData!.GetEquipItem())
        {
            if (equipType == ALL_KINDS || table.GetEquipInfo(item.itemId)?.equipType == equipType)
            {
                items.Add(item);
            }
        }
    }

    private static void AddSkills(List<CItem> items, SkillItemType kind)
    {
        SkillItemSerializer table = API.Serializer.GetSerializer<SkillItemSerializer>()!;
        foreach (CItem item in API.DataService.bagData!.GetSkillItem())
        {
            if (table.GetSkillItem(item.itemId)?.itemType == (int)kind)
            {
                items.Add(item);
            }
        }
    }

    private void OnEquipToggleHandler(CToggle toggle)
    {
        if (m_selectedTag == PROPS)
        {
            // The choice can still be seen and changed on this tab, and counts as soon as equipment is shown again.
            m_selectedEquip = toggle.ToggleIndex;
        }
        RefreshBagInfo(m_selectedTag, toggle.ToggleIndex, false);
    }

    private void OnTagToggleHandler(CToggle toggle) => RefreshBagInfo(toggle.ToggleIndex, m_selectedEquip, false);

    private void OnSelecteCellHandler(VarStore varStore) => DispatchEvent(SharpScrollCell.CELL_SELECT_EVENT, varStore.Clone());

    private void OnClickCloseHandler() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);

    private void OnClickSellHandler()
    {
        if (m_loopScrollRectBag!.length < 1)
        {
            API.CommonUI.ShowFailedUIText("BagPanel_NoSell");
        }
        else
        {
            int tab = m_selectedTag;
            m_question.Ask(tab, API.Text.GetUIString("BagPanel_Sure_Sell"), () => DispatchEvent(SELL_BAG_ITEMS, VarStore.CreateVarStore().AddInt(tab)));
        }
    }
}
