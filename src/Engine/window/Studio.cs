using Raylib_cs;

namespace Velmora.Engine;

/// <summary>
/// Takes pictures of a game that runs without a window. It needs a display all the same, a virtual one will do,
/// and there is one studio at a time.
/// </summary>
public sealed class Studio : IDisposable
{
    private readonly Painter _painter;

    public Studio()
    {
        OpenGlWindow.Open("", 16, 16, ConfigFlags.HiddenWindow);
        _painter = new Painter(isQuick: false);
    }

    /// <summary>The frame that the game drew last.</summary>
    public Texture Shoot()
    {
        _painter.Draw(App.Picture, Screen.Size.X, Screen.Size.Y);
        return _painter.Read();
    }

    public void Dispose() => Raylib.CloseWindow();
}
