using System.Numerics;
using System.Text;

namespace Velmora.Engine;

/// <summary>
/// The queue through which all input comes: the window reports what the player does, tests and robots act in his place.
/// Everything happens in the order in which it was called, over as many frames as it needs. Positions are pixels of the picture from its lower left corner.
/// </summary>
public static class Hands
{
    private static readonly Queue<InputEvent> s_events = new();
    private static double? s_waitsUntil;

    /// <summary>Whether something is left that no frame has seen yet.</summary>
    public static bool AreBusy => s_events.Count > 0;

    public static void TouchDown(Vector2 position, int touch = 0) => Do(new InputEvent(InputEventKind.TouchDown) { Touch = touch, Position = position });

    /// <summary>Moves a finger; for touch 0 also the mouse without a button.</summary>
    public static void Move(Vector2 position, int touch = 0) => Do(new InputEvent(InputEventKind.Move) { Touch = touch, Position = position });

    public static void TouchUp(Vector2 position, int touch = 0) => Do(new InputEvent(InputEventKind.TouchUp) { Touch = touch, Position = position });

    /// <summary>Ends a touch that the player did not mean, as when the window loses its focus.</summary>
    public static void TouchCancel(Vector2 position, int touch = 0) => Do(new InputEvent(InputEventKind.TouchCancel) { Touch = touch, Position = position });

    public static void KeyDown(Key key) => Do(new InputEvent(InputEventKind.KeyDown) { Key = key });

    public static void KeyUp(Key key) => Do(new InputEvent(InputEventKind.KeyUp) { Key = key });

    /// <summary>Reports the key repeat of a key that is held.</summary>
    public static void KeyRepeat(Key key) => Do(new InputEvent(InputEventKind.Stroke) { Key = key });

    /// <summary>Writes one character, from whatever keyboard or input method.</summary>
    public static void Write(Rune character) => Do(new InputEvent(InputEventKind.Stroke) { Character = character });

    /// <summary>Turns the wheel; up and right are positive.</summary>
    public static void Scroll(Vector2 notches) => Do(new InputEvent(InputEventKind.Scroll) { Position = notches });

    /// <summary>Lets what follows happen some seconds later, at least in another frame.</summary>
    public static void Wait(float seconds) => Do(new InputEvent(InputEventKind.Wait) { Seconds = seconds });

    /// <summary>Touches a point, for a moment or some seconds.</summary>
    public static void Tap(Vector2 position, float seconds = 0f)
    {
        TouchDown(position);
        Wait(seconds);
        TouchUp(position);
    }

    /// <summary>Touches an element in its middle, whatever may lie above it.</summary>
    public static void Tap(SceneObject element) => Tap(MiddleOf(element));

    /// <summary>Drags an element by its middle, in units of its canvas.</summary>
    public static void Drag(SceneObject element, Vector2 by)
    {
        Vector2 from = MiddleOf(element);
        Canvas? canvas = CanvasSpace.RootCanvas(element.Transform);
        Drag(from, from + by * (canvas == null ? 1f : canvas.ScaleFactor));
    }

    /// <summary>Drags one element onto another.</summary>
    public static void Drag(SceneObject element, SceneObject onto) => Drag(MiddleOf(element), MiddleOf(onto));

    /// <summary>The pixel of the picture in an element's middle.</summary>
    public static Vector2 MiddleOf(SceneObject element)
    {
        Canvases.UpdateLayout();
        return CanvasSpace.LocalToScreen(element.Transform, element.RectTransform.Rect.Center);
    }

    /// <summary>Drags a finger over the picture at an even pace and rests it at the end, so that nothing is flung.</summary>
    public static void Drag(Vector2 from, Vector2 to, float seconds = 0.2f, float rest = 0.1f)
    {
        TouchDown(from);
        MoveTo(from, to, seconds);
        Wait(rest);
        TouchUp(to);
    }

    /// <summary>Drags a finger over the picture and lifts it while it moves.</summary>
    public static void Fling(Vector2 from, Vector2 to)
    {
        TouchDown(from);
        MoveTo(from, to, seconds: 0.1f);
        TouchUp(to);
    }

    /// <summary>Presses a key, for a moment or some seconds, with another one held if need be.</summary>
    public static void Press(Key key, float seconds = 0f, Key with = Key.None)
    {
        if (with != Key.None)
        {
            KeyDown(with);
        }
        KeyDown(key);
        Wait(seconds);
        KeyUp(key);
        if (with != Key.None)
        {
            KeyUp(with);
        }
    }

    /// <summary>Writes a text; a new line in it is the Return key.</summary>
    public static void Type(string text)
    {
        foreach (Rune character in text.EnumerateRunes())
        {
            if (character.Value == '\n')
            {
                Press(Key.Return);
            }
            else
            {
                Write(character);
            }
        }
    }

    /// <summary>The next thing that is due, if any.</summary>
    internal static bool TryPeek(out InputEvent next)
    {
        while (s_events.TryPeek(out next) && next.Kind == InputEventKind.Wait)
        {
            if (s_waitsUntil is null)
            {
                s_waitsUntil = Time.Real + Math.Max(next.Seconds, 1e-4f);
            }
            // Tolerance for rounding: else a clock that ticks in exact sixtieths waits a frame too long.
            if (Time.Real < s_waitsUntil - 1e-5)
            {
                return false;
            }
            s_waitsUntil = null;
            s_events.Dequeue();
        }
        return s_events.Count > 0;
    }

    internal static void Done() => s_events.Dequeue();

    private static void Do(in InputEvent next) => s_events.Enqueue(next);

    private static void MoveTo(Vector2 from, Vector2 to, float seconds)
    {
        // One step a frame, so that a slow machine sees the same path as a fast one.
        int steps = Math.Max(1, (int)MathF.Round(seconds * 60f));
        for (int step = 1; step <= steps; step++)
        {
            Wait(0f);
            Move(Vector2.Lerp(from, to, (float)step / steps));
        }
    }
}
