using System.Reflection;
using System.Runtime.CompilerServices;

namespace GameLogic.UI;

/// <summary>
/// What scripts find on their panel: its elements by kind and by a path of names joined by "/". A miss is logged, and
/// the script gets nil.
/// </summary>
public interface ILuaElements
{
    /// <summary>The object below which the elements stand; none until the panel is loaded.</summary>
    SceneObject? Elements { get; }

    /// <summary>What the log calls the panel.</summary>
    string ElementsName { get; }

    bool TryGetChild(string strName, out SceneObject? child) => UGUIUtility.TryGetChild(strName, Elements, out child);

    bool TryGetChild<T>(string name, out T? child) where T : Component => UGUIUtility.TryGetChild(name, Elements, out child);

    /// <summary>The component of a class, known by its full name; null, without a line in the log, when there is no such class or element.</summary>
    Component? GetComponent(string component, string name) =>
        AllocUtils.GetType(component) is { } type && UGUIUtility.TryGetChild(type, name, Elements, out Component? found) ? found : null;

    SceneObject? GetGameObject(string name) => UGUIUtility.TryGetChild(name, Elements, out SceneObject? child) ? child : Miss<SceneObject>(name);

    /// <summary>Lets a tap on a button do something.</summary>
    CButton? BindButtonClick(string name, Action action)
    {
        CButton? button = Find<CButton>(name);
        if (button != null)
        {
            button.onClick.Add(action);
        }
        return button;
    }

    void UnBindButtonClick(CButton? button, Action action)
    {
        if (button != null)
        {
            button.onClick.Remove(action);
        }
    }

    /// <summary>Lets a touch of an outlined image do something.</summary>
    PolygonImage? BindPolygonImageClick(string name, Action action)
    {
        PolygonImage? image = Find<PolygonImage>(name);
        if (image != null)
        {
            image.onClickDown.Add(action);
        }
        return image;
    }

    void UnBindPolygonImageClick(PolygonImage? button, Action action)
    {
        if (button != null)
        {
            button.onClickDown.Remove(action);
        }
    }

    CButton? GetButton(string name) => Find<CButton>(name);

    CImage? GetImage(string name) => Find<CImage>(name);

    CInputField? GetInputField(string name) => Find<CInputField>(name);

    CPhotoImage? GetPhotoImage(string name) => Find<CPhotoImage>(name);

    CProgressBar? GetProgressBar(string name) => Find<CProgressBar>(name);

    CRawImage? GetRawImage(string name) => Find<CRawImage>(name);

    CScrollBar? GetScrollBar(string name) => Find<CScrollBar>(name);

    ScrollBar? GetNativeScrollBar(string name) => Find<ScrollBar>(name);

    CSlider? GetSlider(string name) => Find<CSlider>(name);

    CStateImage? GetStateImage(string name) => Find<CStateImage>(name);

    CText? GetText(string name) => Find<CText>(name);

    CToggle? GetToggle(string name) => Find<CToggle>(name);

    CToggleGroup? GetToggleGroup(string name) => Find<CToggleGroup>(name);

    NumText? GetNumText(string name) => Find<NumText>(name);

    LuaLoopScrollRect? GetLoopScrollRect(string name) => Find<LuaLoopScrollRect>(name);

    ScrollView? GetScrollRect(string name) => Find<ScrollView>(name);

    RectTransform? GetRectTransform(string name) => Find<RectTransform>(name);

    ImageText? GetImageText(string name) => Find<ImageText>(name);

    RichText? GetTextPic(string name) => Find<RichText>(name);

    SystemBaseItem? GetSystemBaseItem(string name) => Find<SystemBaseItem>(name);

    Canvas? GetCanvas(string name) => Find<Canvas>(name);

    Raycaster? GetRaycaster(string name) => Find<Raycaster>(name);

    ScrollSnap? GetScrollSnap(string name) => Find<ScrollSnap>(name, "ScrollSnap");

    SpinWheel? GetSpinWheel(string name) => Find<SpinWheel>(name);

    UUICenterOnChild? GetUUICenterOnChild(string name) => Find<UUICenterOnChild>(name);

    FlowNumText? GetFlowNumText(string name) => Find<FlowNumText>(name);

    FlowNumEffect? GetFlowNumEffect(string name) => Find<FlowNumEffect>(name);

    RollNumEffect? GetRollNumEffect(string name) => Find<RollNumEffect>(name);

    HoleImage? GetHoleImage(string name) => Find<HoleImage>(name);

    PolygonImage? GetPolygonImage(string name) => Find<PolygonImage>(name);

    /// <summary>
    /// Takes all listeners off the elements, which are not needed any more. A script that keeps an element and listens to it
    /// would never be let go: it lives as long as the element, and the element as long as the script.
    /// </summary>
    void RemoveListeners()
    {
        foreach (Component element in Elements == null ? [] : Elements.GetComponentsInChildren<Component>(includeInactive: true))
        {
            foreach (PropertyInfo signal in element.GetType().GetProperties().Where(static property => property.PropertyType.IsAssignableTo(typeof(Listeners))))
            {
                ((Listeners)signal.GetValue(element)!).RemoveAll();
            }
        }
    }

    private T? Find<T>(string name, [CallerMemberName] string getter = "") where T : Component =>
        UGUIUtility.TryGetChild(name, Elements, out T? child) ? child : Miss<T>(name, getter);

    private T? Miss<T>(string name, [CallerMemberName] string getter = "") where T : class
    {
        LogUtils.Error(ElementsName, "::", getter, " not found name = ", name);
        return null;
    }
}
