/*
 * Shows the offers of the shop in one of two lists, suits or single pieces, of which one is active
 * at a time. The index of the chosen toggle decides: -1 stands for the suits, and any other index
 * is taken as an equipment type by which the single offers are filtered. Both lists report to
 * OnBuyHandler, which passes the offer on as an event; the purchase itself is left to the
 * listener.
 */
using GameLogic.UI;

namespace GameLogic.Screens;

/// <summary>The equipment shop: whole suits, and single pieces by their kind.</summary>
public class EquipStorePanel() : SharpIPanel("EquipStorePanel")
{
    /// <summary>The player wants to buy: object EquipStoreInfo.</summary>
    public const int STORE_BUY_EQUIP = 1000;

    /// <summary>
    /// Shares its range with the equipment types, since the other toggles carry the type they show
    /// as their index; a type of -1 could not be chosen.
    /// </summary>
    private const int SUITS = -1;

    private CButton? m_btnClose;
    private SharpLoopVerticalRect? m_loopSuitLoopScrollRect;
    private SharpLoopVerticalRect? m_loopSingleLoopScrollRect;
    private CToggleGroup? m_tgpSort;

    public override void OnStart()
    {
        m_btnClose = BindButtonClick("Root/background/btnClose", OnClickCloseHandler);
        m_loopSuitLoopScrollRect = GetChild<SharpLoopVerticalRect>("Root/background/SuitLoopScrollRect")!;
        m_loopSuitLoopScrollRect.AddEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnBuyHandler);
        m_loopSuitLoopScrollRect.SetCellClass<EquipStoreSuitCell>();
        m_loopSingleLoopScrollRect = GetChild<SharpLoopVerticalRect>("Root/background/SingleLoopScrollRect")!;
        m_loopSingleLoopScrollRect.AddEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnBuyHandler);
        m_loopSingleLoopScrollRect.SetCellClass<EquipStoreSingleCell>();
        m_tgpSort = GetChild<CToggleGroup>("Root/background/Sort")!;
        m_tgpSort.OnNotifyToggleOnEvent.Add(OnToggleGroupChangeHandler);
        // Comes after both lists are found and the listener is added, because the handler needs
        // them to fill the list for this choice.
        m_tgpSort.SelectedIndex(SUITS);
        base.OnStart();
    }

    public override void OnDestroy()
    {
        UnBindButtonClick(m_btnClose, OnClickCloseHandler);
        // The toggle group is the last control that OnStart finds, so when it is there both lists
        // are there too and need no check of their own.
        if (m_tgpSort != null)
        {
            m_tgpSort.OnNotifyToggleOnEvent.Remove(OnToggleGroupChangeHandler);
            m_loopSuitLoopScrollRect!.RemoveEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnBuyHandler);
            m_loopSingleLoopScrollRect!.RemoveEventListener(SharpScrollCell.CELL_SELECT_EVENT, OnBuyHandler);
        }
        base.OnDestroy();
    }

    private void OnToggleGroupChangeHandler(CToggle toggle)
    {
        bool isSuits = toggle.ToggleIndex == SUITS;
        UGUIUtility.SetActive(m_loopSuitLoopScrollRect, isSuits);
        UGUIUtility.SetActive(m_loopSingleLoopScrollRect, !isSuits);
        EquipStoreSerializer store = API.Serializer.GetSerializer<EquipStoreSerializer>()!;
        SharpLoopVerticalRect list = isSuits ? m_loopSuitLoopScrollRect! : m_loopSingleLoopScrollRect!;
        // With toggle 3, for example, only the single offers whose piece has equipType 3 remain;
        // suits are shown unfiltered.
        list.SetObjectsToFill(isSuits ? store.GetSuitStoreInfo() : Array.FindAll(store.GetSingleStoreInfo(), offer => IsOfType(offer, toggle.ToggleIndex)));
        list.RefreshCells(true);
    }

    /// <summary>
    /// Only the first itemId of the offer counts. An offer without any, or with one that the
    /// serializer does not know, matches no type and is left out.
    /// </summary>
    private static bool IsOfType(EquipStoreInfo offer, int equipType) =>
        offer.equipID is [string itemId, ..] && API.Serializer.GetSerializer<EquipmentSerializer>()!.GetEquipInfo(itemId)?.equipType == equipType;

    /// <summary>
    /// The offer is packed into a new record for the panel's own event; an object of another type
    /// would arrive as null.
    /// </summary>
    private void OnBuyHandler(VarStore varStore) => DispatchEvent(STORE_BUY_EQUIP, VarStore.CreateVarStore().AddObject(varStore.GetObject(0) as EquipStoreInfo));

    private void OnClickCloseHandler() => DispatchEvent(DisEventDefine.UIEVENT_CLOSE, null);
}
