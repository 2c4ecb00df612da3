using System.Runtime.CompilerServices;

namespace GameLogic.UI;

/// <summary>
/// The base of the game's own screens. A screen gives its class name as the name of its template, finds its elements
/// in <see cref="OnStart"/>, reads its payload in <see cref="OnShow"/>, and calls the base in each step that it overrides.
/// </summary>
public abstract class SharpIPanel : BaseIPanel
{
    protected SharpIPanel(string prefabId) => prefabID = prefabId;

    /// <summary>Whether the player sees the panel close. While the scene changes he sees nothing but the cover.</summary>
    protected virtual bool isSeenClosing => !GuiHelper.Ins.switching;

    public override void OnStart()
    {
        started = true;
        Tell(PANELEVENT_START);
    }

    public override void OnShow(VarStore varStore)
    {
        ShowPrefab();
        Tell(PANELEVENT_SHOW);
    }

    public override void OnHide() => HidePrefab();

    public override void OnDestroy() => DestroyWhenClosed();

    /// <summary>The object at a path of names below the panel.</summary>
    public SceneObject? GetGameObject(string name)
    {
        if (!UGUIUtility.TryGetChild(name, m_prefab, out SceneObject? child))
        {
            Miss(name);
        }
        return child;
    }

    /// <summary>The component at a path of names below the panel.</summary>
    public T? GetChild<T>(string name) where T : Component
    {
        if (!UGUIUtility.TryGetChild(name, m_prefab, out T? child))
        {
            Miss(name);
        }
        return child;
    }

    /// <summary>Lets a tap on the button at this path do something.</summary>
    public CButton? BindButtonClick(string name, Action action)
    {
        if (UGUIUtility.TryGetChild(name, m_prefab, out CButton? button))
        {
            button.onClick.Add(action);
        }
        else
        {
            Miss(name);
        }
        return button;
    }

    public void UnBindButtonClick(CButton? button, Action action)
    {
        if (button != null)
        {
            button.onClick.Remove(action);
        }
    }

    private void DestroyWhenClosed()
    {
        if (!isSeenClosing || !IsStillClosing(DestroyWhenClosed))
        {
            DestroyPrefab();
        }
    }

    private void Miss(string name, [CallerMemberName] string lookup = "") =>
        LogUtils.Warning(m_prefab == null ? "" : m_prefab.Name, "::", lookup, " not found name = ", name);
}
