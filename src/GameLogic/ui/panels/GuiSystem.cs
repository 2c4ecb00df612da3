using System.Diagnostics.CodeAnalysis;

namespace GameLogic.UI;

/// <summary>
/// Keeps all panels by name and leads them through their lives; <see cref="GuiHelper"/> is the way to it. A panel's name
/// is the last part of its script's, or the simple name of its class.
/// </summary>
public partial class GuiSystem : IUpdate
{
    public const string UICAMERA = "UICamera";
    public const string UIROOT = "UIRoot";

    private readonly Dictionary<string, BaseIPanel> m_guiLuaPanels = [];
    private readonly Dictionary<string, BaseIPanel> m_loadingLuaPanels = [];
    private Camera? m_uICamera;
    private Canvas? m_canvas;
    private CameraTouchEffect? m_cameraTouch;

    public Camera? uiCamera => m_uICamera;

    // For scripts; the game itself goes by the canvas.
    public int screenWidth { get; set; }
    public int screenHeight { get; set; }
    public int uIWidth { get; set; }
    public int uIHeight { get; set; }
    public string prefabPath { get; set; } = "";

    public void OnSystemCreate() => UpdateManager.Ins.Add(this);

    /// <summary>Finds the interface's camera and root canvas by their tags, and fits the canvas to the picture.</summary>
    public void OnSystemLoad()
    {
        foreach (SceneObject candidate in SceneObject.FindAllWithTag(UICAMERA))
        {
            m_uICamera = candidate.Name == UICAMERA ? candidate.GetComponent<Camera>() : m_uICamera;
        }
        if (m_uICamera != null && m_cameraTouch == null)
        {
            SceneObject touch = new("TouchEffect", typeof(RectTransform), typeof(Canvas), typeof(CCanvasScaler), typeof(CameraTouchEffect)) { Layer = GameLayerDefine.LAYER_UI };
            Canvas ground = touch.GetComponent<Canvas>()!;
            (ground.SortingLayer, ground.SortingOrder) = (GameLayerSortDefine.LAYER_HIGHEST, int.MaxValue);
            m_cameraTouch = touch.GetComponent<CameraTouchEffect>();
            GameDontDestroys.Instance.DontDestroyOnLoad(touch);
        }
        SceneObject? root = SceneObject.FindWithTag(UIROOT);
        if (root == null)
        {
            LogUtils.Error("GuiSystem::OnSystemLoad Canvas is not found. please set up UIRoot.");
            return;
        }
        m_canvas = root.GetComponent<Canvas>();
        CCanvasScaler? scaler = root.GetComponent<CCanvasScaler>();
        if (scaler != null)
        {
            scaler.Mode = ScaleMode.ScaleWithScreenSize;
            scaler.referenceResolution = ResolutionUtils.s_standardResolution;
            scaler.Match = ResolutionUtils.WidthOrHeightMatch ? 0f : 1f;
            scaler.ForceScale();
        }
    }

    /// <summary>Forgets all panels without closing them.</summary>
    public void OnSystemUnload()
    {
        m_guiLuaPanels.Clear();
        m_loadingLuaPanels.Clear();
        m_requests.Clear();
        m_stack.Clear();
    }

    public void OnSystemDestroy()
    {
        OnSystemUnload();
        UpdateManager.Ins.Remove(this);
        m_canvas = null;
        m_uICamera = null;
    }

    /// <summary>Stops drawing the interface, or begins again.</summary>
    public void TurnRendering()
    {
        if (m_uICamera != null)
        {
            m_uICamera.CullingMask = m_uICamera.CullingMask == 0 ? Layers.Mask(GameLayerDefine.LAYER_NAME_UI) : 0;
        }
    }

    /// <summary>Lets touches be answered with an effect, or no longer.</summary>
    public void SetTouchEffect(bool flag)
    {
        if (m_cameraTouch != null)
        {
            m_cameraTouch.Enabled = flag;
        }
    }

    /// <summary>The panel of this name, unless it is still loading.</summary>
    public bool TryGetPanel(string strPanel, [NotNullWhen(true)] out BaseIPanel? panel) => m_guiLuaPanels.TryGetValue(IdOf(strPanel), out panel);

    public bool TryGetLoadingPanel(string strPanel, [NotNullWhen(true)] out BaseIPanel? panel) => m_loadingLuaPanels.TryGetValue(IdOf(strPanel), out panel);

    public bool HasPanel(string strLuaPanel) => TryGetPanel(strLuaPanel, out _);

    public BaseIPanel? GetPanel(string strLuaPanel) => m_guiLuaPanels.GetValueOrDefault(IdOf(strLuaPanel));

    /// <summary>The names of all panels, hidden ones included, and then of those that are still loading.</summary>
    public List<string> GetCurrentShowPanles() => [.. m_guiLuaPanels.Keys, .. m_loadingLuaPanels.Keys];

    private static string IdOf(string panelName) => Path.GetFileNameWithoutExtension(panelName);
}
