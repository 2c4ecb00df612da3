namespace GameLogic.UI.Kit;

/// <summary>Lets its element be dragged with the first finger, as its logic wants.</summary>
public class DragHandler : Component, IDragHandler
{
    public DragBaseLogic? baseLogic { get; set; }

    public DragBaseLogic? Logic => baseLogic;

    public bool isDragging { get; private set; }

    public void OnBeginDrag(PointerEvent e)
    {
        Canvas? canvas = GetComponentInParent<Canvas>();
        if (!e.IsPrimary || canvas == null)
        {
            return;
        }
        if (baseLogic is null)
        {
            LogUtils.Warning("DragHandler::OnBeginDrag DragLogic is null.");
            return;
        }
        isDragging = true;
        baseLogic.OnBeginDrag(canvas.Transform, SceneObject);
    }

    public void OnDrag(PointerEvent e)
    {
        if (e.IsPrimary && baseLogic is not null)
        {
            isDragging = true;
            baseLogic.OnDraging((RectTransform)Transform, e);
        }
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!e.IsPrimary)
        {
            return;
        }
        if (baseLogic is null)
        {
            LogUtils.Warning("DragHandler::OnEndDrag DragLogic is null.");
            return;
        }
        baseLogic.OnEndDrag(e.Over == null ? null : e.Over.GetComponent<DropHandler>());
        isDragging = false;
    }
}
