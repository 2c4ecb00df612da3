using Launch.Lua;

namespace GameLogic.UI;

// Loading, showing, hiding.
public partial class GuiSystem
{
    /// <summary>Shows the panel of a script in a later frame. The payload stays the caller's.</summary>
    /// <param name="deep">A band of <see cref="Depth"/>.</param>
    public BaseIPanel ShowPanel(string panelName, VarStore? varStore, int deep, bool isResident, string layer = GameLayerSortDefine.LAYER_NORMAL) =>
        ShowPanel(panelName, varStore, deep, isResident, isAsync: true, layer);

    /// <summary>Shows the panel of a script inside this call. The payload stays the caller's.</summary>
    /// <param name="deep">A band of <see cref="Depth"/>.</param>
    public BaseIPanel ShowPanelSynch(string panelName, VarStore? varStore, int deep, bool isResident, string layer = GameLayerSortDefine.LAYER_NORMAL) =>
        ShowPanel(panelName, varStore, deep, isResident, isAsync: false, layer);

    public BaseIPanel ShowPanel(string panelName, VarStore? varStore, int deep, bool isResident, bool isAsync, string layer) =>
        Show(panelName, NewScriptPanel, varStore, deep, isResident, isAsync, layer);

    /// <summary>Shows the panel of a class; none when the panel of that name is of another class. The payload stays the caller's.</summary>
    public T? ShowPanel<T>(VarStore? varStore, int deep, bool isResident, string layer, bool isAsync) where T : SharpIPanel, new() =>
        Show(typeof(T).Name, static _ => new T(), varStore, deep, isResident, isAsync, layer) as T;

    /// <summary>Loads and starts the panel of a script, which then waits to be shown.</summary>
    public BaseIPanel StartPanel(string panelName, bool isResident)
    {
        if (!TryGetPanel(panelName, out BaseIPanel? panel) && !TryGetLoadingPanel(panelName, out panel))
        {
            panel = NewScriptPanel(panelName);
            panel.Init(m_uICamera, m_canvas, onlyInit: true);
            ShowPanel(panel, null, isResident);
        }
        return panel;
    }

    /// <summary>Begins to load a panel, unless there is one of its name. The payload belongs to the load.</summary>
    public void ShowPanel(BaseIPanel? panel, VarStore? varStore, bool isResident, bool isAsync = true)
    {
        if (panel is null || HasPanel(panel.prefabID) || !m_loadingLuaPanels.TryAdd(panel.prefabID, panel))
        {
            return;
        }
        panel.AddEventListener(BaseIPanel.PANELEVENT_LOAD_COMPLETE, OnPanelLoadComplete);
        panel.AddEventListener(BaseIPanel.PANELEVENT_LOAD_ERROR, OnPanelLoadError);
        if (isAsync)
        {
            m_requests.Add(new Request(panel, varStore, payload => panel.LoadAsync(isResident, payload), IsLoad: true));
        }
        else
        {
            panel.Load(isResident, varStore);
        }
    }

    public void HidePanel(string strPanel)
    {
        if (TryGetPanel(strPanel, out BaseIPanel? panel))
        {
            Forget(panel);
            Steps.TakeAll(panel.OnHide, () => HideAfterFailure(panel), () => CheckRenderer(panel, false), CheckSceneState);
        }
        if (TryGetLoadingPanel(strPanel, out panel))
        {
            // The load may still end; without listeners its result is not used.
            Forget(panel);
            panel.RemoveEventListeners();
            m_loadingLuaPanels.Remove(panel.prefabID);
        }
    }

    public void DestroyPanel(string strPanel)
    {
        if (TryGetPanel(strPanel, out BaseIPanel? panel))
        {
            Forget(panel);
            m_guiLuaPanels.Remove(panel.prefabID);
            Action hide = panel.isOpen ? panel.OnHide : static () => { };
            Steps.TakeAll(hide, () => CheckRenderer(panel, false), () => Destroy(panel), CheckSceneState);
        }
        else if (TryGetLoadingPanel(strPanel, out panel))
        {
            Forget(panel);
            m_loadingLuaPanels.Remove(panel.prefabID);
            GiveUp(panel);
        }
    }

    private static BaseIPanel NewScriptPanel(string panelName) =>
        XLuaManager.Ins.CreatePanel(panelName) ?? throw new InvalidOperationException($"The panel {panelName} cannot be made.");

    private BaseIPanel Show(string panelName, Func<string, BaseIPanel> make, VarStore? varStore, int deep, bool isResident, bool isAsync, string layer)
    {
        if (TryGetPanel(panelName, out BaseIPanel? panel))
        {
            if (isAsync)
            {
                ShowLater(panel, varStore, deep, layer);
            }
            else
            {
                Forget(panel);
                ShowNow(panel, varStore, deep, layer);
            }
            return panel;
        }
        if (!TryGetLoadingPanel(panelName, out panel))
        {
            panel = make(panelName);
            panel.Init(m_uICamera, m_canvas, onlyInit: false);
            (panel.layer, panel.deep) = (layer, deep);
            ShowPanel(panel, VarStore.Clone(varStore), isResident, isAsync);
        }
        else if (!isAsync)
        {
            Forget(panel);
            panel.onlyInit = false;
            (panel.layer, panel.deep) = (layer, deep);
            panel.Load(isResident, VarStore.Clone(varStore));
        }
        else if (panel.onlyInit)
        {
            ShowLater(panel, varStore, deep, layer);
        }
        else
        {
            // It is shown once, with the payload of the one who began to load it.
            (panel.layer, panel.deep) = (layer, deep);
        }
        return panel;
    }

    private void ShowLater(BaseIPanel panel, VarStore? varStore, int deep, string layer) =>
        m_requests.Add(new Request(panel, VarStore.Clone(varStore), payload =>
        {
            ShowNow(panel, payload, deep, layer);
            payload?.Destroy();
        }));

    private void ShowNow(BaseIPanel panel, VarStore? varStore, int deep, string layer)
    {
        OnShow(panel, varStore);
        SetPanelDeep(panel, deep);
        panel.layer = layer;
        panel.OrderLayer();
        // A panel may close itself while it is shown.
        if (panel.isOpen)
        {
            CheckRenderer(panel, true);
        }
        CheckSceneState();
    }

    private void OnPanelLoadComplete(VarStore store)
    {
        if (store.GetObject() is not BaseIPanel panel)
        {
            return;
        }
        VarStore? varStore = store.GetObject() as VarStore;
        if (!m_loadingLuaPanels.Remove(panel.prefabID))
        {
            GiveUp(panel);
            return;
        }
        m_guiLuaPanels[panel.prefabID] = panel;
        panel.RemoveEventListener(BaseIPanel.PANELEVENT_LOAD_COMPLETE, OnPanelLoadComplete);
        panel.RemoveEventListener(BaseIPanel.PANELEVENT_LOAD_ERROR, OnPanelLoadError);
        panel.AddEventListener(BaseIPanel.PANEL_POPUP_CALLBACK, _ => CheckSceneState());
        OnStart(panel);
        if (!panel.onlyInit)
        {
            ShowNow(panel, varStore, panel.deep, panel.layer);
        }
    }

    private void OnPanelLoadError(VarStore store)
    {
        BaseIPanel? panel = store.GetObject() as BaseIPanel;
        LogUtils.Error("GuiSystem::OnPanelLoadError Panel : ", panel?.ToString());
        if (panel is not null)
        {
            m_loadingLuaPanels.Remove(panel.prefabID);
            Forget(panel);
            Steps.TakeAll(() => GiveUp(panel), CheckSceneState);
        }
    }

    private static void OnStart(BaseIPanel panel)
    {
        try
        {
            panel.SetRenderMode();
            panel.OnStart();
        }
        catch (Exception failure)
        {
            TellStartFailure(panel, failure);
        }
    }

    private static void OnShow(BaseIPanel panel, VarStore? varStore)
    {
        try
        {
            panel.OnShow(varStore!);
            UmengServiceManager.Instance.CollectShowUI(panel.prefabID);
        }
        catch (Exception failure)
        {
            TellShowFailure(panel, failure);
        }
    }

    private static void TellStartFailure(object panel, Exception failure) => LogUtils.Error(
        "GuiSystem:: ", panel.ToString(), failure is NullReferenceException ? " OnStart NullReferenceException = " : $" OnStart Exception {failure.Message} StackTrace =", failure.StackTrace);

    private static void TellShowFailure(object panel, Exception failure) => LogUtils.Error(
        "GuiSystem:: ", panel.ToString(), failure is NullReferenceException ? " OnShow NullReferenceException " : $" OnShow Exception {failure.Message}", failure.StackTrace);

    /// <summary>Puts away a panel whose own step has failed.</summary>
    private static void HideAfterFailure(BaseIPanel panel)
    {
        if (panel.isOpen)
        {
            panel.SetActive(false);
        }
    }

    private static void Destroy(BaseIPanel panel)
    {
        try
        {
            panel.OnDestroy();
        }
        catch
        {
            panel.DestroyPrefab();
            throw;
        }
    }

    /// <summary>Ends a panel that was never started.</summary>
    private static void GiveUp(BaseIPanel panel) => Steps.TakeAll(panel.OnHide, () => Destroy(panel));
}
