namespace Velmora.Engine;

/// <summary>Plays draw lists on the graphics card, into the window or into a picture that can be read.</summary>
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
    private Target? _world, _view, _picture, _backdrop;
    private BackdropView _backdropView;

    /// <param name="isQuick">Whether edges may be rough where there is no graphics card: smooth ones halve the frame rate there.</param>
    public Painter(bool isQuick)
    {
        _samples = isQuick && _gl.IsSlow ? 0 : 4;
        _textures = new CardTextures(_gl, isQuick: _samples == 0);
        _meshes = new MeshPainter(_gl, _textures, isQuick: _samples == 0);
        _finish = new FinishPainter(_gl);
        _canvases = new CanvasPainter(_gl, _textures);
    }

    /// <summary>Draws a frame with this many pixels into a picture of its own, for <see cref="Read"/>.</summary>
    public void Draw(DrawList list, int width, int height)
    {
        Resize(ref _picture, width, height, 0, hasDepth: _samples == 0);
        Draw(list, _picture!.Area);
    }

    /// <summary>Draws a frame with this many pixels into a part of the window.</summary>
    public void Show(DrawList list, int width, int height, in Area shown)
    {
        // Without a graphics card a copy of the picture costs as much as drawing it.
        if (_samples == 0 && width == shown.Width && height == shown.Height)
        {
            Draw(list, shown);
        }
        else
        {
            Draw(list, width, height);
            _picture!.Area.CopyTo(_gl, shown, Gl.Linear);
        }
        // The card works while the window waits for the time of the frame.
        _gl.Flush();
    }

    /// <summary>Empties the window.</summary>
    public void ShowNothing()
    {
        _gl.BindFramebuffer(Gl.Framebuffer, 0);
        _gl.ClearColor(s_dusk.R, s_dusk.G, s_dusk.B, s_dusk.A);
        _gl.Clear(Gl.ColorBit);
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

    /// <summary>The picture that was drawn last as pixels.</summary>
    public Texture Read() => _picture is { } picture ? picture.Read() : throw new InvalidOperationException("Nothing has been drawn yet.");

    private void Draw(DrawList list, in Area area)
    {
        if (list.Views.IsEmpty || list.Views[0].Background is null)
        {
            Clear(s_dusk, area);
        }
        _meshes.BeginFrame(list);
        foreach (View view in list.Views)
        {
            Draw(view, area);
        }
        _canvases.NextFrame();
        _textures.NextFrame();
    }

    private void Draw(View view, in Area area)
    {
        if (view.Lighting.HasShadows && view.Meshes.Count > 0)
        {
            _meshes.DrawShadows(view);
        }
        if (view.Finish is null && (view.Meshes.Count == 0 || (_samples == 0 && view.BackdropCount == 0)))
        {
            if (view.Background is { } plain)
            {
                Clear(plain, area);
            }
            else if (view.Meshes.Count > 0)
            {
                area.Clear(_gl, Gl.DepthBit);
            }
            if (view.Meshes.Count > 0)
            {
                _meshes.Draw(view, ..);
            }
        }
        else
        {
            DrawAside(view, area);
        }
        area.Begin(_gl);
        _canvases.Draw(view.Canvases, area);
    }

    /// <summary>Draws the bodies into a picture of their own: only there edges are smooth, and only from there they get their finish.</summary>
    private void DrawAside(View view, in Area area)
    {
        Resize(ref _world, area.Width, area.Height, _samples, hasDepth: true);
        if (view.Background is null)
        {
            area.CopyTo(_gl, _world!.Area);
            _world.Area.Clear(_gl, Gl.DepthBit);
            _meshes.Draw(view, ..);
        }
        else if (_samples == 0 && view.BackdropCount > 0)
        {
            DrawBackdrop(view, _world!.Area);
            _world.Area.Clear(_gl, Gl.DepthBit);
            _meshes.Draw(view, view.BackdropCount..);
        }
        else
        {
            Clear(view.Background.Value with { A = 0f }, _world!.Area);
            _meshes.Draw(view, ..);
        }
        if (view.Finish is not { } finish)
        {
            _world.Area.CopyTo(_gl, area);
            return;
        }
        Target seen = _world;
        if (_samples > 0)
        {
            Resize(ref _view, area.Width, area.Height);
            _world.Area.CopyTo(_gl, _view!.Area);
            seen = _view;
        }
        _finish.Draw(finish, seen, area);
    }

    /// <summary>Draws what lies far behind all else, or takes it from an earlier frame when nobody would see the difference.</summary>
    private void DrawBackdrop(View view, in Area area)
    {
        if (_backdrop is { } kept && kept.Area.Width == area.Width && kept.Area.Height == area.Height && _backdropView.Shows(view, area))
        {
            kept.Area.CopyTo(_gl, area);
            return;
        }
        Clear(view.Background!.Value with { A = 0f }, area);
        _meshes.Draw(view, ..view.BackdropCount);
        Resize(ref _backdrop, area.Width, area.Height);
        area.CopyTo(_gl, _backdrop!.Area);
        _backdropView = new BackdropView(view);
    }

    private void Resize(ref Target? target, int width, int height, int samples = 0, bool hasDepth = false)
    {
        if (target is null || target.Area.Width != width || target.Area.Height != height)
        {
            target?.Free();
            target = new Target(_gl, width, height, samples, hasDepth);
        }
    }

    private void Clear(Color color, in Area area)
    {
        _gl.ClearColor(color.R, color.G, color.B, color.A);
        area.Clear(_gl, Gl.ColorBit | Gl.DepthBit);
    }
}
