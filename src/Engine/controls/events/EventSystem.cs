using System.Numerics;

namespace Velmora.Engine;

/// <summary>Turns input into events for the elements of the canvases, and keeps the selected one.</summary>
public static class EventSystem
{
    /// <summary>How far a finger may tremble before it drags, in units of a canvas 1080 wide.</summary>
    public const float DragThreshold = 16f;

    /// <summary>How far apart the halves of a double click may be, in the same units.</summary>
    private const float DoubleClickReach = 40f;
    private const double DoubleClickSeconds = 0.35;

    private static readonly List<Pointer> s_fingers = [];
    private static readonly Pointer s_right = new(0, PointerButton.Right);
    private static readonly Pointer s_middle = new(0, PointerButton.Middle);
    private static SceneObject? s_selected;

    /// <summary>The element that the Return key and all typing are meant for, or null.</summary>
    public static SceneObject? Selected => s_selected != null ? s_selected : null;

    /// <summary>Whether the mouse, or the first finger, is over an element that takes touches.</summary>
    public static bool IsPointerOverUI => Canvases.Under(Input.PointerPosition) != null;

    /// <summary>Whether a touch is a click, as far as one can tell, and no element stops it.</summary>
    public static bool IsForWorld(in Touch touch) => Finger(touch.Id).IsForWorld;

    /// <summary>Whether a touch that begins now is the second half of a double click, whose first half did something at this place and time.</summary>
    public static bool IsDoubleClick(Vector2 firstPlace, double firstTime, Vector2 place) =>
        Time.Real < firstTime + DoubleClickSeconds && Vector2.Distance(firstPlace, place) <= DoubleClickReach * Screen.Size.X / 1080f;

    /// <summary>Selects an element in place of the present one, or none.</summary>
    public static void Select(SceneObject? element)
    {
        SceneObject? before = Selected;
        if (before == element)
        {
            return;
        }
        s_selected = element;
        Handling.SendTo(before, element, static (ISelectHandler handler, SceneObject? _) => handler.OnDeselect());
        // The deselect handler may have selected another element.
        if (s_selected == element)
        {
            Handling.SendTo(element, element, static (ISelectHandler handler, SceneObject? _) => handler.OnSelect());
        }
    }

    /// <summary>Raises the events for the input of this frame.</summary>
    internal static void Process()
    {
        if (s_selected != null && !IsShown(s_selected.Transform))
        {
            Select(null);
        }
        bool isTouching = false;
        for (int i = 0; i < Input.Touches.Count; i++)
        {
            isTouching |= Input.Touches[i].Id == 0;
            Follow(Input.Touches[i]);
        }
        Pointer mouse = Finger(0);
        if (!isTouching && Input.PointerPosition != mouse.Event.Position)
        {
            mouse.Move(Input.PointerPosition, Input.PointerPosition - mouse.Event.Position);
        }
        Follow(s_right, Key.MouseRight);
        Follow(s_middle, Key.MouseMiddle);
        if (Input.Wheel != Vector2.Zero)
        {
            mouse.Scroll(Input.Wheel);
        }
        if (!Input.IsTyping && (Input.WasPressed(Key.Return) || Input.WasPressed(Key.KeypadEnter)) && IsInReach(Selected))
        {
            Handling.SendTo(Selected, 0, static (ISubmitHandler handler, int _) => handler.OnSubmit());
        }
    }

    private static void Follow(in Touch touch)
    {
        Pointer finger = Finger(touch.Id);
        if (touch.Phase != TouchPhase.Stationary)
        {
            finger.Move(touch.Position, touch.Delta);
        }
        if (touch.Phase == TouchPhase.Began)
        {
            finger.Press();
        }
        else if (touch.IsOver)
        {
            finger.Release(isMeant: touch.Phase == TouchPhase.Ended);
            if (touch.Id != 0)
            {
                finger.Leave();
            }
        }
    }

    private static void Follow(Pointer pointer, Key button)
    {
        bool isPressed = Input.WasPressed(button), isReleased = Input.WasReleased(button);
        if (isPressed || isReleased || (pointer.IsDown && Input.PointerPosition != pointer.Event.Position))
        {
            pointer.Move(Input.PointerPosition, pointer.IsDown ? Input.PointerPosition - pointer.Event.Position : Vector2.Zero);
        }
        if (isPressed)
        {
            pointer.Press();
        }
        else if (isReleased)
        {
            pointer.Release();
            pointer.Leave();
        }
    }

    private static Pointer Finger(int id)
    {
        foreach (Pointer finger in s_fingers)
        {
            if (finger.Event.PointerId == id)
            {
                return finger;
            }
        }
        Pointer added = new(id, PointerButton.Primary);
        s_fingers.Add(added);
        return added;
    }

    /// <summary>Whether a touch in its middle would reach it. What is covered, or on a panel that is closing, takes no key either.</summary>
    private static bool IsInReach(SceneObject? element) =>
        element != null && Handling.IsAtOrAbove(element, Raycaster.Under(Hands.MiddleOf(element)));

    /// <summary>Panels are hidden by layer and elements by scale, while they stay active.</summary>
    private static bool IsShown(Transform element)
    {
        for (Transform? at = element; at != null; at = at.Parent)
        {
            if (at.SceneObject.Layer == Layers.HideUI || at.LocalScale.X == 0f || at.LocalScale.Y == 0f)
            {
                return false;
            }
        }
        return element.SceneObject.ActiveInHierarchy;
    }
}
