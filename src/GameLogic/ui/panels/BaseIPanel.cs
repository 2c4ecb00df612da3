using System.Numerics;

namespace GameLogic.UI;

/// <summary>
/// A screen: a copy of its template below the root canvas, with a place among the other screens and events of its own.
/// It is hidden by its layer and stays active, so what happens on it goes on. <see cref="GuiSystem"/> leads it through its life.
/// </summary>
public abstract partial class BaseIPanel : EventDispatcher
{
    /// <summary>The instance is there; carries the panel and the payload of the load.</summary>
    public static readonly int PANELEVENT_LOAD_COMPLETE = StringHash.Of("PANELEVENT_LOAD_COMPLETE");

    // Each of the others carries the panel.
    public static readonly int PANELEVENT_LOAD_ERROR = StringHash.Of("PANELEVENT_LOAD_ERROR");
    public static readonly int PANELEVENT_START = StringHash.Of("PANELEVENT_START");
    public static readonly int PANELEVENT_SHOW = StringHash.Of("PANELEVENT_SHOW");

    /// <summary>The opening animation has ended.</summary>
    public static readonly int PANEL_POPUP_CALLBACK = StringHash.Of("PANEL_POPUP_CALLBACK");

    protected SceneObject? m_prefab;
    protected CViewPopUP? m_cViewPopUP;
    protected Canvas? m_canvas;
    protected CPanel? m_cview;
    protected Raycaster? m_graphicRaycaster;
    protected CSubFrame? m_subFrame;

    /// <summary>The request for the template of the present instance.</summary>
    private AssetInfo? m_request;

    /// <summary>The name of the template, by which the panel is known as well.</summary>
    public string prefabID { get; protected set; } = "";

    /// <summary>The panel's copy of its template; none until it is loaded.</summary>
    public SceneObject? uiPrefab
    {
        get => m_prefab;
        set => m_prefab = value;
    }

    public Canvas? canvas => m_canvas;

    public CPanel? viewData => m_cview;

    public CSubFrame? subFrame => m_subFrame;

    public Camera? camera { get; protected set; }

    public Canvas? rootCanvas { get; protected set; }

    /// <summary>The place within the sorting layer.</summary>
    public int deep { get; set; }

    /// <summary>The name of the sorting layer.</summary>
    public string layer { get; set; } = GameLayerSortDefine.LAYER_DEFAULT;

    /// <summary>The place among all panels.</summary>
    public int sortValue { get; private set; }

    /// <summary>Whether the panel is loaded and started, but waits to be shown.</summary>
    public bool onlyInit { get; set; }

    public bool started { get; protected set; }

    /// <summary>How many steps of depth the panel's own canvases take.</summary>
    public short child_Deep => m_cview != null ? m_cview.m_ChildDeep : (short)1;

    private string TemplatePath => StringUtils.Combine(ResourceDefine.UIPATH, prefabID);

    public void Init(Camera? camera, Canvas? canvas, bool onlyInit)
    {
        this.camera = camera;
        rootCanvas = canvas;
        this.onlyInit = onlyInit;
    }

    /// <summary>Makes the instance inside this call. The payload belongs to the load.</summary>
    public void Load(bool isResident, VarStore? varStore)
    {
        if (m_prefab == null)
        {
            OnLoadPrefabComplete(AssetSystem.Ins.LoadAsset(TemplatePath, isResident), TemplatePath, varStore);
        }
        else
        {
            TellLoaded(varStore);
        }
    }

    /// <summary>Makes the instance when its template is there, which may be inside this call. The payload belongs to the load.</summary>
    public void LoadAsync(bool isResident, VarStore? varStore)
    {
        if (m_prefab == null)
        {
            AssetSystem.Ins.LoadAssetAsync(TemplatePath, isResident, OnLoadPrefabComplete, varStore);
        }
        else
        {
            TellLoaded(varStore);
        }
    }

    public void SetActive(bool value) => UGUIUtility.SetCanvasActive(m_prefab, m_graphicRaycaster, value);

    public bool IsActive() => m_prefab != null && m_prefab.ActiveInHierarchy;

    /// <summary>
    /// Whether the panel can be seen, also while it is closing. One that another panel hides cannot, but has to keep up with
    /// the game all the same: ask <see cref="started"/> for that.
    /// </summary>
    public bool IsShow() => IsActive() && m_prefab!.Layer == GameLayerDefine.LAYER_UI;

    public void SetRenderMode()
    {
        if (m_canvas != null)
        {
            m_canvas.WorldCamera = camera;
        }
    }

    /// <summary>Puts the panel where its layer and depth say.</summary>
    public void OrderLayer()
    {
        if (m_canvas != null)
        {
            m_canvas.OverrideSorting = true;
            m_canvas.SortingLayer = layer;
            m_canvas.SortingOrder = deep;
            sortValue = unchecked(GameLayerSortDefine.NameToLayer(layer) + deep);
        }
    }

    /// <summary>Runs once, when the instance is there.</summary>
    public virtual void OnStart()
    {
    }

    /// <summary>Runs each time the panel is shown. The payload is null when there is none, and belongs to the caller.</summary>
    public virtual void OnShow(VarStore varStore)
    {
    }

    /// <summary>Runs at each request to hide the panel, also when it is hidden already.</summary>
    public virtual void OnHide()
    {
    }

    /// <summary>Runs once, at the end; also for a panel that was never started, because its load failed or was given up.</summary>
    public virtual void OnDestroy()
    {
        Destroy();
        ClearCamera();
        if (m_prefab != null && m_cview != null && m_cview.m_destroy)
        {
            EngineObject.Destroy(m_prefab);
        }
    }

    public void ClearCamera() => camera = null;

    /// <summary>Raises an event of the panel.</summary>
    protected void Tell(int eventId)
    {
        if (HasEventListener(eventId))
        {
            DispatchEvent(eventId, VarStore.CreateVarStore().AddObject(this));
        }
    }

    /// <summary>Gives up the instance, its template and all listeners. Nothing happens the second time.</summary>
    protected internal void DestroyPrefab()
    {
        StopHiding();
        if (m_cViewPopUP != null)
        {
            m_cViewPopUP.Finish();
        }
        m_cViewPopUP = null;
        started = false;
        Destroy();
        ClearCamera();
        if (m_prefab != null)
        {
            // The object itself goes at the end of the frame; nobody shall see or touch it any more.
            SetActive(false);
            EngineObject.Destroy(m_prefab);
            m_prefab = null;
            AssetHelper.Release(m_request);
        }
    }

    private void TellLoaded(VarStore? varStore)
    {
        if (HasEventListener(PANELEVENT_LOAD_COMPLETE))
        {
            DispatchEvent(PANELEVENT_LOAD_COMPLETE, VarStore.CreateVarStore().AddObject(this).AddObject(varStore));
            varStore?.Destroy();
        }
    }

    private void OnLoadPrefabComplete(EngineObject? oAsset, string strFileName, VarStore? varStore)
    {
        AssetInfo? request = BundleAssetCache.GetAsset(strFileName);
        SceneObject? template = oAsset as SceneObject;
        if (template == null)
        {
            AssetHelper.Release(request);
            Tell(PANELEVENT_LOAD_ERROR);
        }
        else if (m_prefab != null)
        {
            // A synchronous load has finished first.
            AssetHelper.Release(request);
        }
        else if (HasEventListener(PANELEVENT_LOAD_COMPLETE))
        {
            SceneObject instance = SceneObject.Instantiate(template, Vector3.Zero, Quaternion.Identity, rootCanvas == null ? null : rootCanvas.Transform);
            instance.SetActive(true);
            SetPrefab(instance);
            m_request = request;
            SetActive(false);
            TellLoaded(varStore);
            return;
        }
        else
        {
            LogUtils.Warning("IPanel::OnLoadPrefabComplete strFileName = ", strFileName, " Unused ! ");
            AssetHelper.Release(request);
        }
        varStore?.Destroy();
    }

    private void SetPrefab(SceneObject oPrefab)
    {
        m_prefab = oPrefab;
        m_canvas = oPrefab.GetComponent<Canvas>();
        m_cview = oPrefab.GetComponent<CPanel>();
        if (m_cview == null)
        {
            LogUtils.Error(oPrefab.Name, " is not bound to CPanel!");
        }
        m_graphicRaycaster = oPrefab.GetComponent<Raycaster>();
        m_subFrame = oPrefab.GetComponentInChildren<CSubFrame>(includeInactive: true);
        RectTransform rect = oPrefab.RectTransform;
        rect.AnchoredPosition = Vector2.Zero;
        rect.SizeDelta = Vector2.Zero;
        rect.LocalScale = new Vector3(1f, 1f, 0f);
        rect.Rotation = Quaternion.Identity;
    }
}
