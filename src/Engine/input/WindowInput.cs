using Raylib_cs;

namespace Velmora.Engine;

/// <summary>Fills <see cref="Input"/> from the window's mouse, touch screen and keyboard.</summary>
internal static class WindowInput
{
    public static void Read(WindowHost window)
    {
        Input.PointerPosition = window.ToPicture(Raylib.GetMousePosition());
        Input.Wheel = Raylib.GetMouseWheelMoveV();
    }
}
