using System.Numerics;

namespace GameLogic.UI.Kit;

/// <summary>
/// Decides what happens when an element is dragged: whether it may be, what follows the finger, and what a drop means.
/// Created by the owner of the element, who listens to the logic's events.
/// </summary>
public abstract class DragBaseLogic : EventDispatcher
{
    /// <summary>What the floating copy is made of.</summary>
    protected SceneObject? prefab;

    /// <summary>What follows the finger. Whoever derives from this decides when it goes.</summary>
    protected SceneObject? cloneObj;

    protected RectTransform? cloneTrans;

    protected SceneObject? m_gameObject;

    /// <summary>The element that was dragged last.</summary>
    public SceneObject? gameObject => m_gameObject;

    public virtual void Init(SceneObject? prefabObj)
    {
        if (prefabObj != null)
        {
            prefab = prefabObj;
        }
    }

    /// <summary>Lets a copy of the template float over everything below the parent, if the element may be dragged.</summary>
    public virtual void OnBeginDrag(Transform parent, SceneObject dragObj)
    {
        if (!IsBeginDrag(dragObj))
        {
            return;
        }
        if (prefab == null)
        {
            LogUtils.Warning("DragBaseLogic::OnBeginDrag prefab is null.");
            return;
        }
        m_gameObject = dragObj;
        cloneObj = SceneObject.Instantiate(prefab, parent);
        cloneTrans = cloneObj.RectTransform;
        cloneTrans.Pivot = cloneTrans.AnchorMin = cloneTrans.AnchorMax = new Vector2(0.5f);
        // Touches go through the copy, to whatever it may be dropped on.
        cloneObj.GetOrAddComponent<CanvasGroup>().BlocksTouches = false;
        cloneObj.SetActive(true);
        DragBeginInit(cloneObj);
    }

    /// <summary>Whether the element may be dragged now.</summary>
    public abstract bool IsBeginDrag(SceneObject dragObj);

    /// <summary>Lets the copy look like what is dragged.</summary>
    public abstract void DragBeginInit(SceneObject cloneObj);

    /// <summary>Puts the copy under the finger, on the plane of the dragged element.</summary>
    public virtual void OnDraging(RectTransform rect, PointerEvent eventData)
    {
        if (cloneObj != null && CanvasSpace.ScreenToWorld(rect, eventData.Position, out Vector3 world))
        {
            cloneTrans!.Position = world;
        }
    }

    /// <summary>The element was let go, over the handler if there is one.</summary>
    public virtual void OnEndDrag(DropHandler? dropHandler)
    {
    }

    /// <summary>The element was dropped on another one, which comes before the drag's end.</summary>
    public virtual void OnDrop(DropHandler dropHandler)
    {
    }

    public virtual void OnPointerEnter(DropHandler dropHandler)
    {
    }

    public virtual void OnPointerExit(DropHandler dropHandler)
    {
    }
}
