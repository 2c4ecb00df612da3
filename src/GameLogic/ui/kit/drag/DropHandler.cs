namespace GameLogic.UI.Kit;

/// <summary>Calls the logic of a dragged element when that enters this one, leaves it or is dropped on it.</summary>
public class DropHandler : Component, IDropHandler, IHoverHandler, IEventDispatcher
{
    private readonly EventDispatcher m_EventDispatcher = new();

    /// <summary>What decides when this element itself is dragged, or null.</summary>
    public virtual DragBaseLogic? Logic => LogicOf(SceneObject);

    public void AddEventListener(int type, OnBubbleEventHandler function) => m_EventDispatcher.AddEventListener(type, function);

    public bool DispatchEvent(int eventId, VarStore? varStore) => m_EventDispatcher.DispatchEvent(eventId, varStore);

    public bool HasEventListener(int type) => m_EventDispatcher.HasEventListener(type);

    public void RemoveEventListener(int type, OnBubbleEventHandler function) => m_EventDispatcher.RemoveEventListener(type, function);

    public void RemoveEventListeners() => m_EventDispatcher.RemoveEventListeners();

    public void OnDrop(PointerEvent e) => Dragged(e)?.OnDrop(this);

    public void OnPointerEnter(PointerEvent e) => Dragged(e)?.OnPointerEnter(this);

    public void OnPointerExit(PointerEvent e) => Dragged(e)?.OnPointerExit(this);

    protected override void OnDestroy() => m_EventDispatcher.Destroy();

    /// <summary>The logic of another element that is being dragged.</summary>
    private DragBaseLogic? Dragged(PointerEvent e)
    {
        DragBaseLogic? logic = e.IsPrimary ? LogicOf(e.Dragged) : null;
        return logic is not null && logic.gameObject != null && e.Dragged != SceneObject ? logic : null;
    }

    private static DragBaseLogic? LogicOf(SceneObject? element)
    {
        DragHandler? handler = element == null ? null : element.GetComponent<DragHandler>();
        return handler == null ? null : handler.baseLogic;
    }
}
