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
    private readonly bool _windowHasAlpha;
    private Target? _world, _view, _picture, _backdrop;
    private BackdropView _backdropView;

    /// <param name="isQuick">Whether edges may be rough where there is no graphics card: smooth ones halve the frame rate there.</param>
    public Painter(bool isQuick)
    {
        _samples = isQuick && _gl.IsSlow ? 0 : 4;
        _textures = new CardTextures(_gl, isQuick: _samples == 0);
        _meshes = new MeshPainter(_gl, _textures, isQuick: _samples == 0);
        _finish = new FinishPainter(_gl, isQuick: _samples == 0);
        _windowHasAlpha = _gl.WindowHasAlpha;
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
        if (view.Meshes.Count > 0)
        {
            DrawBodies(view, area);
        }
        else if (view.Background is { } plain)
        {
            Clear(plain, area);
        }
        area.Begin(_gl);
        _canvases.Draw(view.Canvases, area);
    }

    private void DrawBodies(View view, in Area area)
    {
        if (view.Lighting.HasShadows)
        {
            _meshes.DrawShadows(view);
        }
        float glow = view.Finish?.Glow ?? 0f;
        if (_samples == 0 && (glow == 0f || area.Frame != 0 || _windowHasAlpha))
        {
            DrawBodies(view, area, area);
            if (glow > 0f)
            {
                _finish.Draw(glow, area, area);
            }
            return;
        }
        // Smooth edges and their glow need a picture of their own.
        Resize(ref _world, area.Width, area.Height, _samples, hasDepth: true);
        DrawBodies(view, area, _world!.Area);
        _world.Area.CopyTo(_gl, area);
        if (glow > 0f)
        {
            Area seen = _world.Area;
            if (_samples > 0)
            {
                // Only when it is as large does a multisampled picture give its pixels away.
                Resize(ref _view, area.Width, area.Height);
                _world.Area.CopyTo(_gl, _view!.Area);
                seen = _view.Area;
            }
            _finish.Draw(glow, seen, area);
        }
    }

    /// <param name="view">What is drawn.</param>
    /// <param name="below">Where that lies on which a view without a background is drawn.</param>
    /// <param name="area">Where it is drawn.</param>
    private void DrawBodies(View view, in Area below, in Area area)
    {
        int first = 0;
        if (view.Background is { } background)
        {
            if (_samples == 0 && view.BackdropCount > 0)
            {
                DrawBackdrop(view, area);
                first = view.BackdropCount;
            }
            else
            {
                Clear(background with { A = 0f }, area);
            }
        }
        else if (below != area)
        {
            below.CopyTo(_gl, area);
        }
        if (view.Background is null || first > 0)
        {
            area.Clear(_gl, Gl.DepthBit);
        }
        _meshes.Draw(view, first.., area);
    }

    /// <summary>Draws what lies far behind all else, or takes it from an earlier frame when nobody would see the difference.</summary>
    private void DrawBackdrop(View view, in Area area)
    {
        if (Resize(ref _backdrop, area.Width, area.Height, hasDepth: true) || !_backdropView.Shows(view, area))
        {
            Clear(view.Background!.Value with { A = 0f }, _backdrop!.Area);
            _meshes.Draw(view, ..view.BackdropCount, _backdrop.Area);
            _backdropView = new BackdropView(view);
        }
        _backdrop!.Area.CopyTo(_gl, area);
    }

    /// <summary>Makes the target anew unless it has this size. Whether it did.</summary>
    private bool Resize(ref Target? target, int width, int height, int samples = 0, bool hasDepth = false)
    {
        if (target is not null && target.Area.Width == width && target.Area.Height == height)
        {
            return false;
        }
        target?.Free();
        target = new Target(_gl, width, height, samples, hasDepth);
        return true;
    }

    private void Clear(Color color, in Area area)
    {
        _gl.ClearColor(color.R, color.G, color.B, color.A);
        area.Clear(_gl, Gl.ColorBit | Gl.DepthBit);
    }
}
