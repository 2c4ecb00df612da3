using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Velmora.Engine;

/// <summary>Passes the window's mouse and keyboard input on to <see cref="Hands"/>.</summary>
internal static class WindowInput
{
    private static readonly List<KeyboardKey> s_held = [];
    private static Vector2 s_mouse = new(float.NaN);
    private static bool s_isTouching;
    private static uint s_presses;
    private static int s_unseenPresses;

    // Keys that an input method has taken in without giving a character for them yet.
    private static int s_composed;

    public static void Read(WindowHost window)
    {
        ReadMouse(window);
        ReadKeyboard();
    }

    private static void ReadMouse(WindowHost window)
    {
        Vector2 position = window.ToPicture(Raylib.GetMousePosition());
        if (position != s_mouse)
        {
            s_mouse = position;
            Hands.Move(position);
        }
        ReadTouch(position);
        ReadButton(MouseButton.Right, Key.MouseRight);
        ReadButton(MouseButton.Middle, Key.MouseMiddle);
        if (Raylib.GetMouseWheelMoveV() is var wheel && wheel != Vector2.Zero)
        {
            // To the window library, left is positive.
            Hands.Scroll(new Vector2(-wheel.X, wheel.Y));
        }
    }

    private static void ReadTouch(Vector2 position)
    {
        bool isDown = Raylib.IsMouseButtonDown(MouseButton.Left);
        bool wasClicked = HasMissedClick();
        if (!s_isTouching && (isDown || wasClicked) && new Rect(0f, 0f, Screen.Size.X, Screen.Size.Y).Contains(position))
        {
            Hands.TouchDown(position);
            s_isTouching = true;
        }
        if (s_isTouching && !isDown)
        {
            if (Raylib.IsWindowFocused())
            {
                Hands.TouchUp(position);
            }
            else
            {
                Hands.TouchCancel(position);
            }
            s_isTouching = false;
        }
    }

    /// <summary>Whether the button went down and up again between two frames, which the window does not notice.</summary>
    private static bool HasMissedClick()
    {
        uint presses = ButtonCounter.Presses;
        bool wasOpen = s_unseenPresses > 0;
        s_unseenPresses += (int)(presses - s_presses) - (Raylib.IsMouseButtonPressed(MouseButton.Left) ? 1 : 0);
        s_presses = presses;
        // The window may report a press a frame later than the system does, or a moment earlier.
        bool hasMissed = wasOpen && s_unseenPresses > 0;
        if (hasMissed || !Raylib.IsCursorOnScreen() || !Raylib.IsWindowFocused())
        {
            s_unseenPresses = 0;
        }
        s_unseenPresses = Math.Max(s_unseenPresses, -1);
        return hasMissed;
    }

    private static void ReadButton(MouseButton button, Key key)
    {
        if (Raylib.IsMouseButtonPressed(button))
        {
            Hands.KeyDown(key);
        }
        else if (Raylib.IsMouseButtonReleased(button))
        {
            Hands.KeyUp(key);
        }
    }

    private static void ReadKeyboard()
    {
        bool hasWritten = false;
        for (int character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
        {
            Hands.Write(Rune.IsValid(character) ? new Rune(character) : Rune.ReplacementChar);
            hasWritten = true;
        }
        if (hasWritten || !Input.IsTyping)
        {
            s_composed = 0;
        }
        for (int pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
        {
            Press((KeyboardKey)pressed, hasWritten);
        }
        for (int i = s_held.Count - 1; i >= 0; i--)
        {
            if (!Raylib.IsKeyDown(s_held[i]))
            {
                Hands.KeyUp((Key)s_held[i]);
                s_held.RemoveAt(i);
            }
            else if (Raylib.IsKeyPressedRepeat(s_held[i]))
            {
                Hands.KeyRepeat((Key)s_held[i]);
            }
        }
    }

    private static void Press(KeyboardKey key, bool hasWritten)
    {
        bool isShortcut = IsHeld(KeyboardKey.LeftControl, KeyboardKey.RightControl) || IsHeld(KeyboardKey.LeftSuper, KeyboardKey.RightSuper);
        bool isAltDown = IsHeld(KeyboardKey.LeftAlt, KeyboardKey.RightAlt);
        if (key == KeyboardKey.F11 || (key == KeyboardKey.Enter && isAltDown))
        {
            FullScreen.Toggle();
            return;
        }
        if ((Key)key > Key.RightCommand)
        {
            return;
        }
        // While an input method puts a word together, Return and Backspace are meant for it and reach the window all the same.
        if (Input.IsTyping && !isShortcut && !isAltDown)
        {
            if ((Key)key is >= Key.Space and <= Key.Backquote)
            {
                s_composed += hasWritten ? 0 : 1;
            }
            else if (s_composed > 0 && (Key)key < Key.LeftShift)
            {
                s_composed = (Key)key switch
                {
                    Key.Backspace => s_composed - 1,
                    Key.Return or Key.Escape => 0,
                    _ => s_composed,
                };
                return;
            }
        }
        Hands.KeyDown((Key)key);
        s_held.Add(key);
    }

    // On a slow frame a key may be up again before its press is read.
    private static bool IsHeld(KeyboardKey left, KeyboardKey right) => s_held.Contains(left) || s_held.Contains(right);
}
