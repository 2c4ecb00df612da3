using System.Numerics;

namespace GameLogic.UI;

/// <summary>
/// A part of a script panel that has a script and a template of its own and fills the panel's sub-frame. It has no place
/// among the panels and no animation; its parent's script decides what is shown.
/// </summary>
public class LuaSubIPanel : EventDispatcher, ILuaElements
{
    /// <summary>The instance is there; carries the sub-panel and the payload of the load.</summary>
    public static readonly int PANEL_SUB_EVENT_LOAD_COMPLETE = StringHash.Of("PANEL_SUB_EVENT_LOAD_COMPLETE");

    // Each of the others carries the sub-panel.
    public static readonly int PANEL_SUB_EVENT_LOAD_ERROR = StringHash.Of("PANEL_SUB_EVENT_LOAD_ERROR");
    public static readonly int PANEL_SUB_EVENT_START = StringHash.Of("PANEL_SUB_EVENT_START");
    public static readonly int PANEL_SUB_EVENT_SHOW = StringHash.Of("PANEL_SUB_EVENT_SHOW");

    private ILuaIPanel? m_SubLuaPanel;
    private Transform? m_Parent;
    private Raycaster? m_GraphicRaycaster;
    private AssetInfo? m_Request;

    /// <param name="scriptEnv">The globals of the sub-panel's script.</param>
    /// <param name="key">The name of the script, of its table in there and of the template.</param>
    public LuaSubIPanel(LuaTable scriptEnv, string key)
    {
        SubPrefabID = key;
        m_SubLuaPanel = (scriptEnv[key] as LuaTable)?.As<ILuaIPanel>();
    }

    public string SubPrefabID { get; }

    /// <summary>Unique among all sub-panels: the same one on two panels has two keys.</summary>
    public string UniqueId { get; private set; } = "";

    /// <summary>The sub-panel's copy of its template; none until it is loaded.</summary>
    public SceneObject? SubPrefab { get; private set; }

    public CSubFrame? ParentFrame { get; private set; }

    /// <summary>What the script's OnStart has returned.</summary>
    public LuaTable? Self { get; private set; }

    SceneObject? ILuaElements.Elements => SubPrefab;

    string ILuaElements.ElementsName => SubPrefabID;

    private string TemplatePath => StringUtils.Combine(ResourceDefine.UI_SUB_PATH, SubPrefabID);

    public static string KeyOf(LuaIPanel parent, string subPrefabID) => StringUtils.Combine(subPrefabID, StringUtils.ToStringNonAlloc(parent.number));

    public void Init(LuaIPanel parent)
    {
        UniqueId = KeyOf(parent, SubPrefabID);
        ParentFrame = parent.subFrame;
        m_Parent = ParentFrame == null ? null : ParentFrame.Transform;
    }

    /// <summary>Makes the instance when its template is there. The payload belongs to the load.</summary>
    public void Load(VarStore? varStore)
    {
        if (SubPrefab == null)
        {
            AssetSystem.Ins.LoadAssetAsync(TemplatePath, isResident: false, OnLoadPrefabComplete, varStore);
        }
        else if (HasEventListener(PANEL_SUB_EVENT_LOAD_COMPLETE))
        {
            TellLoaded(varStore);
        }
    }

    /// <summary>Lets the instance fill its frame.</summary>
    public void SetRenderMode()
    {
        if (SubPrefab != null && SubPrefab.Transform is RectTransform rect)
        {
            rect.Pivot = new Vector2(0.5f);
            rect.LocalScale = Vector3.One;
            rect.SetInsets(0f, 0f, 0f, 0f);
            rect.AnchoredPosition3D = Vector3.Zero;
        }
    }

    public bool IsShow() => SubPrefab != null && SubPrefab.ActiveInHierarchy && SubPrefab.Layer == GameLayerDefine.LAYER_UI;

    public virtual void OnStart()
    {
        if (m_SubLuaPanel is not null)
        {
            Self = m_SubLuaPanel.OnStart();
            Tell(PANEL_SUB_EVENT_START);
        }
    }

    /// <summary>The payload belongs to the caller.</summary>
    public virtual void OnShow(VarStore? varStore)
    {
        if (m_SubLuaPanel is not null)
        {
            SetActive(true);
            m_SubLuaPanel.OnShow(varStore);
            Tell(PANEL_SUB_EVENT_SHOW);
        }
    }

    public virtual void OnHide() => Steps.TakeAll(() => m_SubLuaPanel?.OnHide(), () => SetActive(false));

    public virtual void OnDestroy()
    {
        ILuaIPanel? script = m_SubLuaPanel;
        m_SubLuaPanel = null;
        Steps.TakeAll(() => script?.OnDestroy(), ((ILuaElements)this).RemoveListeners, DestroyPrefab);
    }

    private void SetActive(bool value) => UGUIUtility.SetCanvasActive(SubPrefab, m_GraphicRaycaster, value);

    private void DestroyPrefab()
    {
        Self = null;
        Destroy();
        if (SubPrefab != null)
        {
            SetActive(false);
            EngineObject.Destroy(SubPrefab);
            AssetHelper.Release(m_Request);
        }
        SubPrefab = null;
    }

    private void OnLoadPrefabComplete(EngineObject? oAsset, string strFileName, VarStore? varStore)
    {
        AssetInfo? request = BundleAssetCache.GetAsset(strFileName);
        SceneObject? template = oAsset as SceneObject;
        if (template == null)
        {
            AssetHelper.Release(request);
            Tell(PANEL_SUB_EVENT_LOAD_ERROR);
        }
        else if (HasEventListener(PANEL_SUB_EVENT_LOAD_COMPLETE))
        {
            m_Request = request;
            SubPrefab = SceneObject.Instantiate(template, Vector3.Zero, Quaternion.Identity, m_Parent);
            m_GraphicRaycaster = SubPrefab.GetComponent<Raycaster>();
            // Without its script it is never shown.
            SetActive(false);
            TellLoaded(varStore);
            return;
        }
        else
        {
            LogUtils.Warning("LuaSubIPanel::OnLoadPrefabComplete strFileName = ", strFileName, " Unused ! ");
            AssetHelper.Release(request);
        }
        varStore?.Destroy();
    }

    private void TellLoaded(VarStore? varStore)
    {
        DispatchEvent(PANEL_SUB_EVENT_LOAD_COMPLETE, VarStore.CreateVarStore().AddObject(this).AddObject(varStore));
        varStore?.Destroy();
    }

    private void Tell(int eventId)
    {
        if (HasEventListener(eventId))
        {
            DispatchEvent(eventId, VarStore.CreateVarStore().AddObject(this));
        }
    }
}
