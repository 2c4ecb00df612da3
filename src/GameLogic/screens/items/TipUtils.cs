namespace GameLogic.Screens;

/// <summary>
/// Shows the tips about items. There is one tip of each kind: while it is open it goes on to the next item.
/// Stores that callers pass stay theirs; a tip that is open reads them from the cursor on.
/// </summary>
public class TipUtils : ISingler
{
    // Where a tip of the player's equipment stands. Any other number is the middle.
    public const int ALIGN_LEFT = 1;
    public const int ALIGN_RIGHT = 2;

    public virtual void OnInit()
    {
    }

    /// <summary>Equipment of another player, by its record.</summary>
    public void ShowOtherEquipTip(VarStore varStore) => Show<EquipTipOtherPanelService>(varStore, static (tip, store) => tip.SetEquipInfo(store));

    /// <summary>Equipment that is for sale, by its record.</summary>
    public void ShowStoreEquipTip(VarStore varStore) => ShowOtherEquipTip(varStore);

    /// <summary>Equipment that may be found, by the record of a sample: the tip shows the ranges of its values.</summary>
    public void ShowUnknowEquipTip(VarStore varStore) => Show<EquipTipUnknowrPanelService>(varStore, static (tip, store) => tip.SetEquipInfo(store));

    /// <summary>A skill that may be found, by the record of a sample.</summary>
    public void ShowUnknowSkillTip(VarStore varStore) => Show<SkillUnkownTipPanelService>(varStore, static (tip, store) => tip.SetSkillInfo(store));

    /// <summary>What the hero wears. Nothing happens when the tip shows this piece already.</summary>
    /// <param name="maskEnable">Whether a tap beside the tip closes it; else taps go through to what lies there.</param>
    public void ShowSelfEquipTip(long uniqueId, bool showUseBtn, bool showOffBtn, bool maskEnable)
    {
        if (!API.UIService.TryGetRunning(out EquipTipSelfPanelService? tip) || tip!.uniqueId != uniqueId)
        {
            ShowOwn<EquipTipSelfPanelService>(OwnEquip(uniqueId, showUseBtn, showOffBtn, GetTipAlign(), maskEnable), static (tip, store) => tip.SetEquipInfo(store));
        }
    }

    /// <summary>Equipment in the bag.</summary>
    /// <param name="showUseBtn">Whether it can be put on here; else it can be sold.</param>
    /// <inheritdoc cref="ShowSelfEquipTip"/>
    public void ShowBagEquipTip(long uniqueId, bool showUseBtn, bool showOffBtn, int align, bool maskEnable)
    {
        ShowOwn<EquipTipBagPanelService>(OwnEquip(uniqueId, showUseBtn, showOffBtn, align, maskEnable), static (tip, store) => tip.SetEquipInfo(store));
        SetEquipTipAutoLayout();
    }

    /// <summary>A main skill or an assist skill of the player.</summary>
    public void ShowSkillTip(long uniqueId) => ShowOwn<SkillTipPanelService>(VarStore.CreateVarStore().AddInt64(uniqueId), static (tip, store) => tip.SetSkillInfo(store));

    /// <summary>Something to use up.</summary>
    public void ShowPropsTip(CItem item) => ShowOwn<PropsTipPanelService>(VarStore.CreateVarStore().AddObject(item), static (tip, store) => tip.SetPropInfo(store));

    /// <summary>Where the tip of what the hero wears belongs: it makes room for the bag's tip.</summary>
    public int GetTipAlign() => API.UIService.StateRunning<EquipTipBagPanelService>() ? ALIGN_LEFT : ALIGN_RIGHT;

    /// <summary>Puts the tip of what the hero wears where it belongs.</summary>
    public void SetEquipTipAutoLayout()
    {
        if (API.UIService.TryGetRunning(out EquipTipSelfPanelService? tip))
        {
            tip!.SetAlignStyle(GetTipAlign());
        }
    }

    private static VarStore OwnEquip(long uniqueId, bool showUseBtn, bool showOffBtn, int align, bool maskEnable) =>
        VarStore.CreateVarStore().AddInt64(uniqueId).AddBool(showUseBtn).AddBool(showOffBtn).AddInt(align).AddBool(maskEnable);

    private static void Show<T>(VarStore varStore, Action<T, VarStore> refresh) where T : BaseService
    {
        if (API.UIService.TryGetRunning(out T? tip))
        {
            refresh(tip!, varStore);
        }
        else
        {
            API.UIService.Open<T>(varStore);
        }
    }

    /// <summary>The same, and destroys the store afterwards.</summary>
    private static void ShowOwn<T>(VarStore varStore, Action<T, VarStore> refresh) where T : BaseService
    {
        Show(varStore, refresh);
        varStore.Destroy();
    }
}
