using System.Numerics;

namespace Velmora.Engine;

/// <summary>
/// What the player does, as it stands in this frame. It all comes from <see cref="Hands"/>. However fast the player
/// is, a touch or a key changes once a frame at most: the rest waits, so nobody misses a tap.
/// </summary>
public static class Input
{
    private static readonly List<Touch> s_touches = [];
    private static readonly List<Stroke> s_strokes = [];
    private static readonly bool[] s_isDown = new bool[(int)Key.RightCommand + 1];
    private static readonly int[] s_changedIn = new int[(int)Key.RightCommand + 1];

    /// <summary>The touches of this frame, ended ones included for one frame.</summary>
    public static IReadOnlyList<Touch> Touches => s_touches;

    /// <summary>What was typed since the last frame, in order.</summary>
    public static IReadOnlyList<Stroke> Strokes => s_strokes;

    /// <summary>Where the mouse is, or the first finger was last, in pixels of the picture from its lower left corner.</summary>
    public static Vector2 PointerPosition { get; private set; }

    /// <summary>How far the wheel turned since the last frame, in notches; up and right are positive.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>How the device is held; zero on everything that does not know.</summary>
    public static Vector3 Acceleration { get; set; }

    /// <summary>Where the on-screen stick is pushed, each way from -1 to 1.</summary>
    public static Vector2 Stick { get; set; }

    /// <summary>Whether a text field takes the keyboard. Keys that write or move the caret then do not reach the game.</summary>
    public static bool IsTyping { get; internal set; }

    public static bool IsDown(Key key) => s_isDown[(int)key] && !IsTaken(key);

    /// <summary>Whether the key went down in this frame.</summary>
    public static bool WasPressed(Key key) => s_isDown[(int)key] && ChangedNow(key) && !IsTaken(key);

    /// <summary>Whether the key was let go in this frame.</summary>
    public static bool WasReleased(Key key) => !s_isDown[(int)key] && ChangedNow(key) && !IsTaken(key);

    /// <summary>"Horizontal" or "Vertical", from -1 to 1: the on-screen stick, W A S D and the arrows together.</summary>
    public static float Axis(string name) => name switch
    {
        "Horizontal" => Push(Stick.X, Key.A, Key.Left, Key.D, Key.Right),
        "Vertical" => Push(Stick.Y, Key.S, Key.Down, Key.W, Key.Up),
        _ => throw new ArgumentException($"There is no axis '{name}'."),
    };

    /// <summary>Applies the waiting input, as far as it fits into one frame.</summary>
    internal static void BeginFrame()
    {
        s_strokes.Clear();
        Wheel = Vector2.Zero;
        s_touches.RemoveAll(static touch => touch.IsOver);
        for (int i = 0; i < s_touches.Count; i++)
        {
            s_touches[i] = s_touches[i] with { Phase = TouchPhase.Stationary, Delta = Vector2.Zero };
        }
        while (Hands.TryPeek(out InputEvent next) && Take(next))
        {
            Hands.Done();
        }
    }

    /// <summary>Whether the event still fits into this frame.</summary>
    private static bool Take(in InputEvent next)
    {
        switch (next.Kind)
        {
            case InputEventKind.TouchDown:
                return Begin(next.Touch, next.Position);
            case InputEventKind.Move:
                return Move(next.Touch, next.Position);
            case InputEventKind.TouchUp:
                return End(next.Touch, next.Position, TouchPhase.Ended);
            case InputEventKind.TouchCancel:
                return End(next.Touch, next.Position, TouchPhase.Canceled);
            case InputEventKind.KeyDown:
                return Turn(next.Key, down: true) && Stroke(next);
            case InputEventKind.KeyUp:
                return Turn(next.Key, down: false);
            case InputEventKind.Scroll:
                Wheel += next.Position;
                return true;
            default:
                return Stroke(next);
        }
    }

    private static bool Begin(int id, Vector2 position)
    {
        int index = IndexOf(id);
        if (index >= 0)
        {
            return !s_touches[index].IsOver;
        }
        if (id == 0 && !Turn(Key.MouseLeft, down: true))
        {
            return false;
        }
        s_touches.Add(new Touch(id, TouchPhase.Began, position, Vector2.Zero));
        return Point(id, position);
    }

    private static bool Move(int id, Vector2 position)
    {
        int index = IndexOf(id);
        if (index >= 0)
        {
            Touch touch = s_touches[index];
            if (touch.Phase is not (TouchPhase.Moved or TouchPhase.Stationary))
            {
                return false;
            }
            if (position != touch.Position)
            {
                s_touches[index] = new Touch(id, TouchPhase.Moved, position, touch.Delta + position - touch.Position);
            }
        }
        return Point(id, position);
    }

    private static bool End(int id, Vector2 position, TouchPhase phase)
    {
        int index = IndexOf(id);
        if (index < 0)
        {
            return true;
        }
        Touch touch = s_touches[index];
        if (touch.Phase is not (TouchPhase.Moved or TouchPhase.Stationary) || (id == 0 && !Turn(Key.MouseLeft, down: false)))
        {
            return false;
        }
        s_touches[index] = new Touch(id, phase, position, touch.Delta + position - touch.Position);
        return Point(id, position);
    }

    private static bool Point(int id, Vector2 position)
    {
        if (id == 0)
        {
            PointerPosition = position;
        }
        return true;
    }

    private static bool Turn(Key key, bool down)
    {
        if (s_isDown[(int)key] == down)
        {
            return true;
        }
        if (ChangedNow(key))
        {
            return false;
        }
        s_isDown[(int)key] = down;
        s_changedIn[(int)key] = Time.FrameCount;
        return true;
    }

    private static bool Stroke(in InputEvent next)
    {
        if (next.Key is not (Key.MouseLeft or Key.MouseRight or Key.MouseMiddle))
        {
            s_strokes.Add(new Stroke(
                next.Key,
                next.Character,
                s_isDown[(int)Key.LeftShift] || s_isDown[(int)Key.RightShift],
                s_isDown[(int)Key.LeftControl] || s_isDown[(int)Key.RightControl] || s_isDown[(int)Key.LeftCommand] || s_isDown[(int)Key.RightCommand]));
        }
        return true;
    }

    private static int IndexOf(int id)
    {
        for (int i = 0; i < s_touches.Count; i++)
        {
            if (s_touches[i].Id == id)
            {
                return i;
            }
        }
        return -1;
    }

    private static bool ChangedNow(Key key) => s_changedIn[(int)key] == Time.FrameCount;

    private static bool IsTaken(Key key) => IsTyping && key is (>= Key.Space and <= Key.Backquote) or (>= Key.Backspace and <= Key.End);

    private static float Push(float stick, Key less, Key lessToo, Key more, Key moreToo)
    {
        float keys = (IsDown(more) || IsDown(moreToo) ? 1f : 0f) - (IsDown(less) || IsDown(lessToo) ? 1f : 0f);
        return Math.Clamp(stick + keys, -1f, 1f);
    }
}
