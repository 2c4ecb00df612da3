namespace GameLogic.UI;

/// <summary>A panel whose behaviour is written in a script. The script's functions run between the steps that every panel takes.</summary>
public class LuaIPanel : BaseIPanel, ILuaElements
{
    private static int s_count;

    private ILuaIPanel? m_LuaPanel;

    /// <param name="scriptEnv">The globals of the panel's script.</param>
    /// <param name="luaKey">The name of the script, of its table in there and of the panel's template.</param>
    public LuaIPanel(LuaTable scriptEnv, string luaKey)
    {
        prefabID = luaKey;
        m_LuaPanel = (scriptEnv[luaKey] as LuaTable)?.As<ILuaIPanel>();
    }

    /// <summary>What the script's OnStart has returned.</summary>
    public LuaTable? Self { get; private set; }

    /// <summary>Tells the panel from all others that there have been, in the keys of its sub-panels.</summary>
    public int number { get; } = ++s_count;

    SceneObject? ILuaElements.Elements => m_prefab;

    string ILuaElements.ElementsName => prefabID;

    public override void OnStart()
    {
        if (m_LuaPanel is not null)
        {
            Self = m_LuaPanel.OnStart();
            started = true;
            Tell(PANELEVENT_START);
        }
    }

    public override void OnShow(VarStore varStore)
    {
        if (m_LuaPanel is null)
        {
            return;
        }
        ShowPrefab();
        m_LuaPanel.OnShow(varStore);
        Tell(PANELEVENT_SHOW);
    }

    public override void OnHide() => Steps.TakeAll(() => m_LuaPanel?.OnHide(), HidePrefab);

    public override void OnDestroy()
    {
        if (IsStillClosing(OnDestroy))
        {
            return;
        }
        ILuaIPanel? script = m_LuaPanel;
        m_LuaPanel = null;
        Steps.TakeAll(() => script?.OnDestroy(), () => Self = null, ((ILuaElements)this).RemoveListeners, DestroyPrefab);
    }
}
