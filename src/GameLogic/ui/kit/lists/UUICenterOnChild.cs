using System.Numerics;

namespace GameLogic.UI.Kit;

/// <summary>A scrolled row that comes to rest with one of its elements in the middle.</summary>
public class UUICenterOnChild : ScrollView
{
    private const float SECONDS_TO_CENTER = 0.25f;

    /// <summary>How far a fling carries on, in seconds of its speed.</summary>
    private const float SECONDS_OF_FLING = 0.15f;

    private Tween m_centering;

    public UUICenterOnChild() => Limit = ScrollLimit.None;

    /// <summary>Raised with the element that comes to the middle.</summary>
    public Signal<Transform> onCenter { get; } = new();

    /// <summary>The element in the middle, or on its way there; null before the first.</summary>
    public Transform? centeredObject { get; private set; }

    public void CenterOn(Transform child)
    {
        if (Content == null)
        {
            return;
        }
        StopMovement();
        m_centering.Kill();
        // A panel may ask before its canvas has placed the elements.
        Layout.Arrange(Content);
        Vector2 way = ToMiddle(child) * new Vector2(Horizontal ? 1f : 0f, Vertical ? 1f : 0f);
        m_centering = Content.AnchorTo(Content.AnchoredPosition3D + new Vector3(way, 0f), SECONDS_TO_CENTER);
        if (centeredObject != child)
        {
            centeredObject = child;
            onCenter.Raise(child);
        }
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        m_centering.Kill();
        base.OnBeginDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        base.OnEndDrag(e);
        if (e.Button == PointerButton.Primary)
        {
            CenterOnNearest(Velocity * SECONDS_OF_FLING, steps: 0);
        }
    }

    /// <summary>The wheel goes from one element to the next, however far it is turned.</summary>
    public override void OnScroll(PointerEvent e)
    {
        if (!m_centering.IsActive)
        {
            CenterOnNearest(default, Math.Sign(e.Scroll.X - e.Scroll.Y));
        }
    }

    /// <summary>Takes the element that would come nearest to the middle by this way, or one so many steps further.</summary>
    private void CenterOnNearest(Vector2 way, int steps)
    {
        int count = Content == null ? 0 : Content.ChildCount;
        if (count > 0)
        {
            int nearest = Enumerable.Range(0, count).MinBy(i => (ToMiddle(Content!.GetChild(i)) - way).LengthSquared());
            CenterOn(Content!.GetChild(Math.Clamp(nearest + steps, 0, count - 1)));
        }
    }

    /// <summary>From an element's middle to the view's, in the view's space.</summary>
    private Vector2 ToMiddle(Transform child)
    {
        Rect rect = ((RectTransform)child).Rect;
        Vector3 middle = Content!.Parent!.ToLocal(child.ToWorld(new Vector3(rect.Center, 0f)));
        return View.Center - new Vector2(middle.X, middle.Y);
    }
}
