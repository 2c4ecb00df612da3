using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace GameLogic.UI;

// Sub-panels, each known by its own name and the number of the panel that shows it.
public partial class GuiSystem
{
    private readonly Dictionary<string, LuaSubIPanel> m_subPanels = [];
    private readonly Dictionary<string, LuaSubIPanel> m_loadingSubPanels = [];

    /// <summary>Shows the sub-panel that the parent's sub-frame has under this number. The payload stays the caller's.</summary>
    public LuaSubIPanel? ShowSubPanel(int subIndex, LuaIPanel? parent, VarStore? varStore = null)
    {
        if (FindFrame(subIndex, parent) is not { } frame)
        {
            return null;
        }
        if (TryGetSubPanel(parent!, frame.FrameName, out LuaSubIPanel? subPanel))
        {
            OnShowSubPanel(subPanel, varStore);
        }
        else if (!TryGetLoadingSubPanel(parent!, frame.FrameName, out subPanel))
        {
            subPanel = XLuaManager.Ins.CreateSubPanel(frame.FrameName);
            if (subPanel is not null)
            {
                subPanel.Init(parent!);
                LoadSubPanel(subPanel, VarStore.Clone(varStore));
            }
        }
        return subPanel;
    }

    /// <summary>Begins to load a sub-panel, unless there is one with its key. The payload belongs to the load.</summary>
    public void LoadSubPanel(LuaSubIPanel? subPanel, VarStore? varStore)
    {
        if (subPanel is not null && !m_subPanels.ContainsKey(subPanel.UniqueId) && m_loadingSubPanels.TryAdd(subPanel.UniqueId, subPanel))
        {
            subPanel.AddEventListener(LuaSubIPanel.PANEL_SUB_EVENT_LOAD_COMPLETE, OnSubPanelLoadComplete);
            subPanel.AddEventListener(LuaSubIPanel.PANEL_SUB_EVENT_LOAD_ERROR, OnSubPanelLoadError);
            m_requests.Add(new Request(subPanel, varStore, subPanel.Load, IsLoad: true));
        }
    }

    public string GetSubKey(LuaIPanel parent, string subName) => LuaSubIPanel.KeyOf(parent, IdOf(subName));

    /// <summary>The sub-panel of this name in the parent, unless it is still loading.</summary>
    public bool TryGetSubPanel(LuaIPanel parent, string subName, [NotNullWhen(true)] out LuaSubIPanel? subPanel) => m_subPanels.TryGetValue(GetSubKey(parent, subName), out subPanel);

    public bool TryGetLoadingSubPanel(LuaIPanel parent, string strPanel, [NotNullWhen(true)] out LuaSubIPanel? panel) => m_loadingSubPanels.TryGetValue(GetSubKey(parent, strPanel), out panel);

    public bool HasSubPanel(LuaIPanel parent, string strSubPanel) => TryGetSubPanel(parent, strSubPanel, out _);

    public bool HasSubPanel(int subIndex, LuaIPanel? parent) => FindFrame(subIndex, parent) is { } frame && HasSubPanel(parent!, frame.FrameName);

    public void HideSubPanel(LuaIPanel parent, string subName) => HideSubPanel(GetSubKey(parent, subName));

    public void HideSubPanel(string uniqueId)
    {
        if (m_subPanels.TryGetValue(uniqueId, out LuaSubIPanel? loaded))
        {
            loaded.OnHide();
        }
        if (m_loadingSubPanels.Remove(uniqueId, out LuaSubIPanel? loading))
        {
            // The load may still end; without listeners its result is not used.
            Forget(loading);
            loading.RemoveEventListeners();
        }
    }

    public void DestroySubPanel(LuaIPanel parent, string subName) => DestroySubPanel(GetSubKey(parent, subName));

    public void DestroySubPanel(string uniqueId)
    {
        if (m_subPanels.Remove(uniqueId, out LuaSubIPanel? subPanel))
        {
            Action hide = subPanel.IsShow() ? subPanel.OnHide : static () => { };
            Steps.TakeAll(hide, subPanel.OnDestroy);
        }
        else if (m_loadingSubPanels.Remove(uniqueId, out subPanel))
        {
            Forget(subPanel);
            GiveUp(subPanel);
        }
    }

    /// <summary>Destroys the sub-panels of a panel. They do not go by themselves.</summary>
    public void DestroyAllSubPanel(LuaIPanel? Panel)
    {
        if (Panel is null)
        {
            return;
        }
        List<string> keys = ListPool<string>.Get();
        foreach ((string key, LuaSubIPanel subPanel) in m_subPanels.Concat(m_loadingSubPanels))
        {
            // Destroyed frames all equal null, so this also finds those of other panels.
            if (subPanel.ParentFrame == Panel.subFrame)
            {
                keys.Add(key);
            }
        }
        Steps.TakeAll([.. keys.Select(key => (Action)(() => DestroySubPanel(key)))]);
        ListPool<string>.Release(keys);
    }

    /// <summary>Ends a sub-panel that was never started.</summary>
    private static void GiveUp(LuaSubIPanel subPanel) => Steps.TakeAll(subPanel.OnHide, subPanel.OnDestroy);

    private static Frame? FindFrame(int subIndex, LuaIPanel? parent, [CallerMemberName] string operation = "")
    {
        if (parent is null || parent.subFrame == null)
        {
            return null;
        }
        Frame? frame = parent.subFrame.GetFrameByIndex(subIndex);
        if (frame is null)
        {
            LogUtils.Error("GuiSubSystem::", operation, " not found SubPanel, index = ", StringUtils.ToStringNonAlloc(subIndex));
        }
        return frame;
    }

    private static void OnShowSubPanel(LuaSubIPanel subPanel, VarStore? varStore)
    {
        try
        {
            subPanel.SetRenderMode();
            subPanel.OnShow(varStore);
        }
        catch (Exception failure)
        {
            TellShowFailure(subPanel, failure);
        }
    }

    private void OnSubPanelLoadComplete(VarStore store)
    {
        if (store.GetObject() is not LuaSubIPanel subPanel)
        {
            return;
        }
        VarStore? varStore = store.GetObject() as VarStore;
        if (!m_loadingSubPanels.Remove(subPanel.UniqueId))
        {
            GiveUp(subPanel);
            return;
        }
        m_subPanels[subPanel.UniqueId] = subPanel;
        subPanel.RemoveEventListener(LuaSubIPanel.PANEL_SUB_EVENT_LOAD_COMPLETE, OnSubPanelLoadComplete);
        subPanel.RemoveEventListener(LuaSubIPanel.PANEL_SUB_EVENT_LOAD_ERROR, OnSubPanelLoadError);
        try
        {
            subPanel.OnStart();
        }
        catch (Exception failure)
        {
            TellStartFailure(subPanel, failure);
        }
        OnShowSubPanel(subPanel, varStore);
    }

    private void OnSubPanelLoadError(VarStore store)
    {
        if (store.GetObject() is LuaSubIPanel subPanel)
        {
            LogUtils.Error("GuiSystem::OnSubPanelLoadError Panel : ", subPanel.ToString());
            m_loadingSubPanels.Remove(subPanel.UniqueId);
            GiveUp(subPanel);
        }
    }
}
