/*
 * Keeps the state of one finger or mouse button between frames and calls the handlers of the
 * elements it meets. EventSystem calls Move first, so that Over is current, and then Press or
 * Release. Press picks the candidates for a click and a drag, Drag decides between them as the
 * pointer moves, and Release delivers the outcome. All of them share one PointerEvent with the
 * handlers, which may change CanClick and HasDragThreshold in it.
 */
using System.Numerics;

namespace Velmora.Engine;

/// <summary>Turns what one finger or mouse button does into events.</summary>
internal sealed class Pointer(int id, PointerButton button)
{
    /// <summary>
    /// Ordered from the outermost element to the innermost; Enter relies on this.
    /// </summary>
    private readonly List<SceneObject> _entered = [];
    /// <summary>
    /// What would have taken the click when the touch began. Release clicks only if the same
    /// element would still take it.
    /// </summary>
    private SceneObject? _clicked;

    public PointerEvent Event { get; } = new(id, button);

    public bool IsDown { get; private set; }

    /// <summary>Whether the touch is a click, as far as one can tell, and no element stops it.</summary>
    public bool IsForWorld => Event.CanClick && !StopsClick(out _);

    /// <summary>Moves the pointer and finds out what it is over.</summary>
    public void Move(Vector2 position, Vector2 delta)
    {
        Event.Position = position;
        Event.Delta = delta;
        Event.Over = Raycaster.Under(position);
        Enter(Event.Over);
        if (IsDown)
        {
            Drag();
        }
    }

    public void Press()
    {
        IsDown = true;
        // The second half of a double click is not meant for what the first half has opened.
        Event.CanClick = !EventSystem.IsDoubleClick(Event.PressPosition, Raycaster.LastOpening(Event.Over), Event.Position);
        // Overwritten only now, because the double click check above needs the place of the
        // previous press.
        Event.PressPosition = Event.Position;
        Event.PressTime = Time.Real;
        Event.PressCamera = Camera.Of(Layers.UI);
        Event.HasDragThreshold = true;
        Event.IsDragging = false;
        StopsClick(out _clicked);
        SceneObject? over = Event.Over;
        // Pressing something inside the selected element keeps the selection. This runs before
        // OnPointerDown, so a handler there can select anew.
        if (EventSystem.Selected != null && EventSystem.Selected != Handling.Nearest<ISelectHandler>(over))
        {
            EventSystem.Select(null);
        }
        Event.Dragged = Handling.Nearest<IDragHandler>(over);
        Event.Pressed = Handling.Send(over, Event, static (IPressHandler handler, PointerEvent e) => handler.OnPointerDown(e));
        Handling.SendTo(Event.Dragged, Event, static (IDragHandler handler, PointerEvent e) => handler.OnDragPossible(e));
    }

    public void Release(bool isMeant = true)
    {
        IsDown = false;
        SceneObject? over = Event.Over;
        // Looked up before any handler runs, since OnPointerUp may change what lies under the
        // pointer.
        StopsClick(out SceneObject? clicked);
        EndPress();
        if (isMeant && Event.CanClick && _clicked != null && _clicked == clicked)
        {
            Handling.SendTo(_clicked, Event, static (IClickHandler handler, PointerEvent e) => handler.OnPointerClick(e));
        }
        if (Event.IsDragging)
        {
            if (isMeant)
            {
                Handling.Send(over, Event, static (IDropHandler handler, PointerEvent e) => handler.OnDrop(e));
            }
            // A drag that was cancelled ends over nothing.
            Event.Over = isMeant ? over : null;
            Handling.SendTo(Event.Dragged, Event, static (IDragHandler handler, PointerEvent e) => handler.OnEndDrag(e));
            Event.Over = over;
        }
        Event.IsDragging = false;
        Event.Dragged = null;
        _clicked = null;
    }

    public void Scroll(Vector2 notches)
    {
        Event.Scroll = notches;
        Handling.Send(Event.Over, Event, static (IScrollHandler handler, PointerEvent e) => handler.OnScroll(e));
        Event.Scroll = Vector2.Zero;
    }

    /// <summary>Takes the pointer off the picture.</summary>
    public void Leave()
    {
        Event.Over = null;
        Enter(null);
    }

    private void EndPress()
    {
        SceneObject? pressed = Event.Pressed;
        // Cleared before the call, so a press that a drag has already ended gets no second
        // OnPointerUp on release.
        Event.Pressed = null;
        Handling.SendTo(pressed, Event, static (IPressHandler handler, PointerEvent e) => handler.OnPointerUp(e));
    }

    private void Drag()
    {
        if (!Event.IsDragging)
        {
            // On a screen 2160 pixels wide the threshold is 16 * 2160 / 1080 = 32 pixels. Even at
            // 0 the pointer has to leave the place of the press.
            float threshold = Event.HasDragThreshold ? EventSystem.DragThreshold * Screen.Size.X / 1080f : 0f;
            if (Event.Dragged == null || Event.Position == Event.PressPosition || Vector2.Distance(Event.Position, Event.PressPosition) < threshold)
            {
                return;
            }
            // When no element wants a drag in this direction, the nearest gets it.
            SceneObject? taker = Handling.Taker(Event.Dragged, Event, static (IDragHandler handler, PointerEvent e) => handler.TakesDrag(e));
            Event.Dragged = taker != null ? taker : Event.Dragged;
            Event.CanClick = false;
            // An element that is both pressed and dragged keeps its press until the release.
            if (Event.Pressed != Event.Dragged)
            {
                EndPress();
            }
            Event.IsDragging = true;
            Handling.SendTo(Event.Dragged, Event, static (IDragHandler handler, PointerEvent e) => handler.OnBeginDrag(e));
        }
        if (Event.Delta != Vector2.Zero)
        {
            Handling.SendTo(Event.Dragged, Event, static (IDragHandler handler, PointerEvent e) => handler.OnDrag(e));
        }
    }

    /// <summary>Whether an element stops a click here, and which one takes it, if any.</summary>
    private bool StopsClick(out SceneObject? taker)
    {
        using Scratch<Graphic> found = Scratch<Graphic>.Take();
        Canvases.Under(Event.Position, found.Items);
        foreach (Graphic hit in found.Items)
        {
            // A hit without a taker still stops the click, unless its CanvasGroup has BlocksClicks
            // off; only then is the next hit tried. The result can thus be true with a null taker.
            taker = Raycaster.Hears(hit.Transform)
                ? Handling.Taker(hit.SceneObject, Event, static (IClickHandler handler, PointerEvent e) => handler.TakesClick(e))
                : null;
            CanvasGroup? group = hit.GetComponentInParent<CanvasGroup>();
            if (taker != null || group == null || group.BlocksClicks)
            {
                return true;
            }
        }
        taker = null;
        return false;
    }

    /// <summary>Raises exit and enter on all elements that the pointer has left or entered, parents included.</summary>
    private void Enter(SceneObject? over)
    {
        // Backward, so that removal doesn't shift what is still to be visited, and children exit
        // before their parents.
        for (int i = _entered.Count - 1; i >= 0; i--)
        {
            SceneObject left = _entered[i];
            if (left == null || !Handling.IsAtOrAbove(left, over))
            {
                _entered.RemoveAt(i);
                Handling.SendTo(left, Event, static (IHoverHandler handler, PointerEvent e) => handler.OnPointerExit(e));
            }
        }
        int before = _entered.Count;
        // With [A, B] entered and D, a child of C in B, now under the pointer, D and then C are
        // inserted at 2, giving [A, B, C, D]. The climb stops at B.
        for (SceneObject? at = over; at != null && (before == 0 || at != _entered[before - 1]); at = Handling.Above(at))
        {
            _entered.Insert(before, at);
        }
        // Tells the innermost first, here D and then C. The upper bound matters if a handler makes
        // the list shrink.
        for (int i = _entered.Count - 1; i >= before && i < _entered.Count; i--)
        {
            Handling.SendTo(_entered[i], Event, static (IHoverHandler handler, PointerEvent e) => handler.OnPointerEnter(e));
        }
    }
}
