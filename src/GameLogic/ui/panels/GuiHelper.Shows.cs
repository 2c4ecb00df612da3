using System.Runtime.CompilerServices;

namespace GameLogic.UI;

// The panels of scripts by name, and the game's own by class. A payload stays the caller's.
public partial class GuiHelper
{
    public BaseIPanel? ShowPanelHighest(string panelName, VarStore? varStore = null, bool isResident = false) => Show(panelName, varStore, Depth.DEEP_HIGHEST, isResident);

    public BaseIPanel? ShowPanelHigher(string panelName, VarStore? varStore = null, bool isResident = false) => Show(panelName, varStore, Depth.DEEP_HIGHER, isResident);

    public BaseIPanel? ShowPanelHigh(string panelName, VarStore? varStore = null, bool isResident = false) => Show(panelName, varStore, Depth.DEEP_HIGH, isResident);

    public BaseIPanel? ShowPanelGuide(string panelName, VarStore? varStore = null) => Show(panelName, varStore, Depth.DEEP_GUIDE, isResident: false);

    public BaseIPanel? ShowPanelMiddle(string panelName, VarStore? varStore = null, bool isResident = false) => Show(panelName, varStore, Depth.DEEP_MIDDLE, isResident);

    public BaseIPanel? ShowPanel(string panelName, VarStore? varStore = null, bool isResident = false) => Show(panelName, varStore, Depth.DEEP_MIDDLE, isResident);

    public BaseIPanel? ShowPanelLow(string panelName, VarStore? varStore = null, bool isResident = false) => Show(panelName, varStore, Depth.DEEP_LOW, isResident);

    public BaseIPanel? ShowPanelLowest(string panelName, VarStore? varStore = null, bool isResident = false) => Show(panelName, varStore, Depth.DEEP_LOWEST, isResident);

    /// <summary>Shows a panel inside the call, in any band and on any sorting layer.</summary>
    public BaseIPanel? ShowSynch(string panelName, VarStore? varStore, int deep, bool isResident, string layer = GameLayerSortDefine.LAYER_NORMAL) =>
        ShowNow(panelName, varStore, deep, isResident, layer);

    public BaseIPanel? ShowPanelHighestSynch(string panelName, VarStore? varStore = null, bool isResident = false) => ShowNow(panelName, varStore, Depth.DEEP_HIGHEST, isResident);

    public BaseIPanel? ShowPanelHigherSynch(string panelName, VarStore? varStore = null, bool isResident = false) => ShowNow(panelName, varStore, Depth.DEEP_HIGHER, isResident);

    public BaseIPanel? ShowPanelHighSynch(string panelName, VarStore? varStore = null, bool isResident = false) => ShowNow(panelName, varStore, Depth.DEEP_HIGH, isResident);

    public BaseIPanel? ShowPanelGuideSynch(string panelName, VarStore? varStore = null, bool isResident = false) => ShowNow(panelName, varStore, Depth.DEEP_GUIDE, isResident);

    public BaseIPanel? ShowPanelMiddleSynch(string panelName, VarStore? varStore = null, bool isResident = false) => ShowNow(panelName, varStore, Depth.DEEP_MIDDLE, isResident);

    public BaseIPanel? ShowPanelLowSynch(string panelName, VarStore? varStore = null, bool isResident = false) => ShowNow(panelName, varStore, Depth.DEEP_LOW, isResident);

    public BaseIPanel? ShowPanelLowestSynch(string panelName, VarStore? varStore = null, bool isResident = false) => ShowNow(panelName, varStore, Depth.DEEP_LOWEST, isResident);

    /// <summary>Loads and starts a panel, which then waits to be shown.</summary>
    public BaseIPanel? StartPanel(string panelName, bool isResident = false) => Guard("", () => m_guiSystem.StartPanel(panelName, isResident));

    public T? ShowPanel<T>(VarStore? varStore = null, bool isResident = false) where T : SharpIPanel, new() => Show<T>(varStore, Depth.DEEP_MIDDLE, isResident);

    public T? ShowPanel<T>(int deep, VarStore? varStore = null, bool isResident = false) where T : SharpIPanel, new() => Show<T>(varStore, deep, isResident);

    public T? ShowPanelHighest<T>(VarStore? varStore = null, bool isResident = false) where T : SharpIPanel, new() => Show<T>(varStore, Depth.DEEP_HIGHEST, isResident);

    public T? ShowPanelHigher<T>(VarStore? varStore = null, bool isResident = false) where T : SharpIPanel, new() => Show<T>(varStore, Depth.DEEP_HIGHER, isResident);

    public T? ShowPanelHigh<T>(VarStore? varStore = null, bool isResident = false) where T : SharpIPanel, new() => Show<T>(varStore, Depth.DEEP_HIGH, isResident);

    public T? ShowPanelGuide<T>(VarStore? varStore = null) where T : SharpIPanel, new() => Show<T>(varStore, Depth.DEEP_GUIDE, isResident: false);

    public T? ShowPanelMiddle<T>(VarStore? varStore = null, bool isResident = false) where T : SharpIPanel, new() => Show<T>(varStore, Depth.DEEP_MIDDLE, isResident);

    public T? ShowPanelLow<T>(VarStore? varStore = null, bool isResident = false) where T : SharpIPanel, new() => Show<T>(varStore, Depth.DEEP_LOW, isResident);

    public T? ShowPanelLowest<T>(VarStore? varStore = null, bool isResident = false) where T : SharpIPanel, new() => Show<T>(varStore, Depth.DEEP_LOWEST, isResident);

    public T? ShowPanelHighestSynch<T>(VarStore? varStore = null, bool isResident = false) where T : SharpIPanel, new() =>
        Show<T>(varStore, Depth.DEEP_HIGHEST, isResident, isAsync: false);

    public T? ShowPanelGuideSynch<T>(VarStore? varStore = null) where T : SharpIPanel, new() => Show<T>(varStore, Depth.DEEP_GUIDE, isResident: false, isAsync: false);

    private BaseIPanel? Show(string panelName, VarStore? varStore, int deep, bool isResident, [CallerMemberName] string operation = "") =>
        Guard($"GuiHelper::{operation}", () => m_guiSystem.ShowPanel(panelName, varStore, deep, isResident, GameLayerSortDefine.LAYER_NORMAL));

    private BaseIPanel? ShowNow(string panelName, VarStore? varStore, int deep, bool isResident, string layer = GameLayerSortDefine.LAYER_NORMAL, [CallerMemberName] string operation = "") =>
        Guard($"GuiHelper::{operation}", () => m_guiSystem.ShowPanelSynch(panelName, varStore, deep, isResident, layer));

    private T? Show<T>(VarStore? varStore, int deep, bool isResident, bool isAsync = true, [CallerMemberName] string operation = "") where T : SharpIPanel, new() =>
        Guard($"GuiHelper::{operation}", () => m_guiSystem.ShowPanel<T>(varStore, deep, isResident, GameLayerSortDefine.LAYER_NORMAL, isAsync));

    private static T? Guard<T>(string label, Func<T?> ask)
    {
        try
        {
            return ask();
        }
        catch (Exception failure)
        {
            LogUtils.Error(label, failure.Message);
            return default;
        }
    }
}
