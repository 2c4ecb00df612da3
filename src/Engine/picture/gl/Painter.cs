namespace Velmora.Engine;

/// <summary>Plays draw lists on the graphics card. The picture stays there until it is shown in the window or read.</summary>
internal sealed unsafe class Painter
{
    /// <summary>What is seen where nothing is: around the picture, and while the world's camera rests.</summary>
    private static readonly Color s_dusk = Color.Hex("#0E2A33");

    private readonly Gl _gl = new();
    private readonly CardTextures _textures;
    private readonly MeshPainter _meshes;
    private readonly FinishPainter _finish;
    private readonly CanvasPainter _canvases;
    private readonly int _samples;
    private Target? _world, _view, _picture;

    /// <param name="isQuick">Whether edges may be rough where there is no graphics card: smooth ones halve the frame rate there.</param>
    public Painter(bool isQuick)
    {
        _samples = isQuick && _gl.IsSlow ? 0 : 4;
        _textures = new CardTextures(_gl);
        _meshes = new MeshPainter(_gl, _textures);
        _finish = new FinishPainter(_gl);
        _canvases = new CanvasPainter(_gl, _textures);
    }

    /// <summary>Draws a frame with this many pixels.</summary>
    public void Draw(DrawList list, int width, int height)
    {
        if (_picture is null || _picture.Width != width || _picture.Height != height)
        {
            Resize(width, height);
        }
        _picture!.Begin();
        Clear(s_dusk);
        _meshes.BeginFrame(list);
        foreach (View view in list.Views)
        {
            Draw(view, _picture);
        }
        _canvases.NextFrame();
        _textures.NextFrame();
    }

    /// <summary>Makes the material's program before anything is drawn with it.</summary>
    public void Prepare(Material material)
    {
        if (material.IsForBodies)
        {
            _meshes.Prepare(material);
        }
        else
        {
            _canvases.Prepare(material);
        }
    }

    /// <summary>Puts the drawn picture into a part of the window.</summary>
    public void Show(int x, int y, int width, int height)
    {
        _gl.BindFramebuffer(Gl.Framebuffer, 0);
        Clear(s_dusk);
        _picture?.Show(x, y, width, height);
        // Lets the graphics card work while the window waits for the next frame.
        _gl.Flush();
    }

    /// <summary>The drawn picture as pixels.</summary>
    public Texture Read() => _picture is { } picture ? picture.Read() : throw new InvalidOperationException("Nothing has been drawn yet.");

    private void Draw(View view, Target picture)
    {
        if (view.Lighting.HasShadows && view.Meshes.Count > 0)
        {
            _meshes.DrawShadows(view);
        }
        if (view.Background is { } plain && view.Meshes.Count == 0 && view.Finish is null)
        {
            picture.Begin();
            Clear(plain);
        }
        else if (view.Background is { } background)
        {
            _world!.Begin();
            Clear(background with { A = 0f });
            _meshes.Draw(view);
            if (view.Finish is { } finish)
            {
                _world.CopyTo(_view!);
                _finish.Draw(finish, _view!, picture);
            }
            else
            {
                _world.CopyTo(picture);
            }
        }
        else if (view.Meshes.Count > 0)
        {
            // Bodies have smooth edges only there.
            picture.CopyTo(_world!);
            _world!.Begin();
            _gl.Clear(Gl.DepthBit);
            _meshes.Draw(view);
            _world.CopyTo(picture);
        }
        picture.Begin();
        _canvases.Draw(view.Canvases, picture.Width, picture.Height);
    }

    private void Resize(int width, int height)
    {
        _world?.Free();
        _view?.Free();
        _picture?.Free();
        _world = new Target(_gl, width, height, _samples, hasDepth: true);
        _view = new Target(_gl, width, height);
        _picture = new Target(_gl, width, height);
    }

    private void Clear(Color color)
    {
        _gl.DepthMask(1);
        _gl.ClearColor(color.R, color.G, color.B, color.A);
        _gl.Clear(Gl.ColorBit | Gl.DepthBit);
    }
}
