using System.Runtime.CompilerServices;

namespace GameLogic.UI.Kit;

/// <summary>
/// Shows one item of a list after the other on the row that it sits on. It raises its events through the list,
/// where the screen listens.
/// </summary>
public class SharpScrollCell : Component
{
    /// <summary>Says that an item was chosen.</summary>
    public static readonly int CELL_SELECT_EVENT = StringHash.Of("SELECT_CELL_EVENT");

    /// <summary>The list's own dispatcher.</summary>
    public EventDispatcher? eventDispatcher { get; set; }

    /// <summary>The place of the shown item in the list's data.</summary>
    public int index { get; set; }

    /// <summary>The shown item; null while the row is not in use.</summary>
    public object? m_data { get; protected set; }

    public object? Data => m_data;

    /// <summary>Whether the item was the list's selected one when it came here.</summary>
    public bool selected { get; set; }

    /// <summary>What the log calls the cell.</summary>
    protected virtual string LogName => GetType().FullName!;

    /// <summary>Runs once, before the first item comes: the place to find the children.</summary>
    public virtual void Init()
    {
    }

    public virtual void DispatchEvent(int type, VarStore? varStore) => eventDispatcher?.DispatchEvent(type, varStore);

    /// <summary>Shows an item.</summary>
    public virtual void SetData(object? data) => m_data = data;

    /// <summary>Runs when the row goes out of use.</summary>
    public virtual void ClearData() => m_data = null;

    /// <summary>Runs when the row is destroyed.</summary>
    public virtual void Destroy() => m_data = null;

    /// <summary>Lets the button at this path do something; null, with a line in the log, when there is none.</summary>
    public CButton? BindButtonClick(string name, Action action)
    {
        if (!UGUIUtility.TryGetChild(name, SceneObject, out CButton? button))
        {
            Miss(name);
            return null;
        }
        button.onClick.Add(action);
        return button;
    }

    public void UnBindButtonClick(CButton? button, Action action)
    {
        if (button != null)
        {
            button.onClick.Remove(action);
        }
    }

    /// <summary>The component at this path below the row, or null.</summary>
    public T? GetChild<T>(string name) where T : Component => UGUIUtility.GetChild<T>(name, SceneObject);

    /// <summary>The object at this path below the row; null, with a line in the log, when there is none.</summary>
    public SceneObject? GetGameObject(string name)
    {
        if (!UGUIUtility.TryGetChild(name, SceneObject, out SceneObject? child))
        {
            Miss(name);
        }
        return child;
    }

    protected override void OnDestroy() => Destroy();

    private void Miss(string name, [CallerMemberName] string lookup = "") => LogUtils.Error(LogName, "::", lookup, " not found name = ", name);
}
