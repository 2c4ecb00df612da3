using System.Diagnostics.CodeAnalysis;

namespace GameLogic.UI;

/// <summary>
/// The way to the panels for everybody. Its show operations never fail: what goes wrong is logged, and the caller gets
/// none. There is one for each band of <see cref="Depth"/>; those ending in "Synch" show inside the call, the others in a
/// later frame.
/// </summary>
public partial class GuiHelper : Singler<GuiHelper>, ISingler
{
    private readonly GuiSystem m_guiSystem = new();

    /// <summary>Whether one scene gives way to another. Panels then go without their closing animations.</summary>
    public bool switching { get; set; }

    /// <summary>The camera that sees the panels.</summary>
    public Camera? uiCamera => m_guiSystem.uiCamera;

    public virtual void OnInit()
    {
        m_guiSystem.OnSystemCreate();
        m_guiSystem.OnSystemLoad();
    }

    public void SetPrefabPath(string path) => m_guiSystem.prefabPath = path;

    /// <summary>Stops drawing the interface, or begins again.</summary>
    public void TurnRendering() => m_guiSystem.TurnRendering();

    /// <summary>Lets touches be answered with an effect, or no longer.</summary>
    public void SetTouchEffect(bool flag) => m_guiSystem.SetTouchEffect(flag);

    /// <summary>Lets every band begin anew.</summary>
    public void ResetDeep() => m_guiSystem.ResetDeep();

    /// <summary>The panel of this name, unless it is still loading.</summary>
    public bool TryGetPanel(string panelName, [NotNullWhen(true)] out BaseIPanel? panel)
    {
        panel = GetPanel(panelName);
        return panel is not null;
    }

    public bool TryGetPanel<T>([NotNullWhen(true)] out T? panel) where T : BaseIPanel
    {
        panel = GetPanel<T>();
        return panel is not null;
    }

    /// <summary>Whether the panel is shown; a hidden one is handed out as well.</summary>
    public bool TryGetShowPanel(string panelName, [NotNullWhen(true)] out BaseIPanel? panel) => TryGetPanel(panelName, out panel) && panel.IsShow();

    /// <inheritdoc cref="TryGetShowPanel"/>
    public bool TryGetShowPanel<T>([NotNullWhen(true)] out T? panel) where T : BaseIPanel => TryGetPanel(out panel) && panel.IsShow();

    public bool HasPanel(string strPanel) => GetPanel(strPanel) is not null;

    public bool HasPanel<T>() where T : BaseIPanel => HasPanel(typeof(T).Name);

    public BaseIPanel? GetPanel(string strPanel) => m_guiSystem.GetPanel(strPanel);

    public T? GetPanel<T>() where T : BaseIPanel => GetPanel(typeof(T).Name) as T;

    /// <summary>The names of all panels, hidden ones included, and then of those that are still loading.</summary>
    public List<string> GetCurrentShowPanles() => m_guiSystem.GetCurrentShowPanles();

    public void HidePanel(string className) => m_guiSystem.HidePanel(className);

    public void HidePanel<T>() where T : BaseIPanel => HidePanel(typeof(T).Name);

    public void DestroyPanel(string strPanel) => m_guiSystem.DestroyPanel(strPanel);

    public void DestroyPanel<T>() where T : BaseIPanel => DestroyPanel(typeof(T).Name);
}
