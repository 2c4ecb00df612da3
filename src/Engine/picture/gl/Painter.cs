namespace Velmora.Engine;

/// <summary>Plays draw lists on the graphics card. The picture stays there until it is shown in the window or read.</summary>
internal sealed unsafe class Painter
{
    private readonly Gl _gl = new();
    private readonly CardTextures _textures;
    private readonly CanvasPainter _canvases;
    private Target? _picture;

    public Painter()
    {
        _textures = new CardTextures(_gl);
        _canvases = new CanvasPainter(_gl, _textures);
    }

    /// <summary>Draws a frame with this many pixels.</summary>
    public void Draw(DrawList list, int width, int height)
    {
        if (_picture is null || _picture.Width != width || _picture.Height != height)
        {
            _picture?.Free();
            _picture = new Target(_gl, width, height, hasDepth: true);
        }
        _picture.Begin();
        Fill(Color.Black);
        foreach (View view in list.Views)
        {
            if (view.Background is { } background)
            {
                Fill(background);
            }
            _canvases.Draw(view.Canvases, width, height);
        }
        _canvases.NextFrame();
        _textures.NextFrame();
    }

    /// <summary>Puts the drawn picture into a part of the window and fills the rest with one colour.</summary>
    public void Show(int x, int y, int width, int height, Color rest)
    {
        _gl.BindFramebuffer(Gl.Framebuffer, 0);
        Fill(rest);
        _picture?.Show(x, y, width, height);
    }

    /// <summary>The drawn picture as pixels.</summary>
    public Texture Read() => _picture is { } picture ? picture.Read() : throw new InvalidOperationException("Nothing has been drawn yet.");

    private void Fill(Color color)
    {
        _gl.ClearColor(color.R, color.G, color.B, color.A);
        _gl.Clear(Gl.ColorBit);
    }
}
