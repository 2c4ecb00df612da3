using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Plays draw lists on the graphics card, into the window or into a picture that can be read.</summary>
internal sealed unsafe class Painter
{
    /// <summary>What is seen where nothing is: around the picture, and while the world's camera rests.</summary>
    private static readonly Color s_dusk = Color.Hex("#0E2A33");

    // Those of Linux, Windows and macOS, the latter two mostly in virtual machines.
    private static readonly string[] s_softwareRenderers =
        ["llvmpipe", "softpipe", "SwiftShader", "Microsoft Basic Render Driver", "GDI Generic", "Apple Software Renderer"];

    private readonly Gl _gl = new();
    private readonly CardTextures _textures;
    private readonly MeshPainter _meshes;
    private readonly FinishPainter _finish;
    private readonly CanvasPainter _canvases;
    private readonly StillPicture _still;
    private readonly int _samples;
    private Target? _world, _view, _picture;

    /// <param name="isQuick">Whether edges may be rough where there is no graphics card: smooth ones halve the frame rate there.</param>
    public Painter(bool isQuick)
    {
        IsSlow = IsSoftware(_gl.Renderer);
        _samples = isQuick && IsSlow ? 0 : 4;
        _textures = new CardTextures(_gl, isQuick: _samples == 0);
        _meshes = new MeshPainter(_gl, _textures, isQuick: _samples == 0);
        _still = new StillPicture(_gl, _meshes);
        _finish = new FinishPainter(_gl, isQuick: _samples == 0);
        _canvases = new CanvasPainter(_gl, _textures);
    }

    /// <summary>Whether the processor draws, for want of a graphics card.</summary>
    public bool IsSlow { get; }

    /// <param name="renderer">As its driver names it, often with versions and other things around the name.</param>
    public static bool IsSoftware(string renderer) => s_softwareRenderers.Any(renderer.Contains);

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
    }

    /// <summary>Does what is left of a frame that was shown, without another look at the game's data.</summary>
    public void Finish()
    {
        _finish.RenewShine();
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

    /// <summary>Frees the textures that were not drawn in the last frames, and what only new shaders need.</summary>
    public void FreeUnused(int frames)
    {
        _textures.FreeUnused(frames);
        _gl.FreeCompiler();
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
            Draw(list, view, area);
        }
        _canvases.NextFrame();
        _textures.NextFrame();
    }

    private void Draw(DrawList list, View view, in Area area)
    {
        if (view.Meshes.Count > 0)
        {
            DrawBodies(list, view, area);
        }
        else if (view.Background is { } plain)
        {
            Clear(plain, area);
        }
        area.Begin(_gl);
        _canvases.Draw(view.Canvases, area);
    }

    private void DrawBodies(DrawList list, View view, in Area area)
    {
        if (view.Lighting.HasShadows)
        {
            _meshes.DrawShadows(list, view);
        }
        Target? seen = _samples > 0 ? DrawSmooth(view, area) : DrawQuick(list, view, area);
        if (view.Finish is { Glow: > 0f } finish && seen is not null)
        {
            _finish.Draw(finish.Glow, seen, area);
        }
        else
        {
            seen?.Area.CopyTo(_gl, area, seen.Area.Width == area.Width ? Gl.Nearest : Gl.Linear);
        }
    }

    /// <summary>Draws with several samples a pixel, which needs a target of its own; that can only be copied to one of the same size.</summary>
    private Target DrawSmooth(View view, in Area area)
    {
        Resize(ref _world, area.Width, area.Height, _samples, hasDepth: true);
        DrawAll(view, area, _world!.Area);
        Resize(ref _view, area.Width, area.Height);
        _world.Area.CopyTo(_gl, _view!.Area);
        return _view;
    }

    /// <summary>Draws as little as possible, into a target of its own; null when drawing right into the area was less work.</summary>
    private Target? DrawQuick(DrawList list, View view, in Area area)
    {
        float share = view.Background is null ? 1f : Screen.Sharpness;
        bool isDirect = share == 1f && view.Finish is not { Glow: > 0f };
        if (view.Background is not null || !isDirect)
        {
            Resize(ref _world, (int)(area.Width * share), (int)(area.Height * share), hasDepth: true);
        }
        if (view.Background is not null && _still.Draw(list, view, _world!.Area))
        {
            return _world;
        }
        DrawAll(view, area, isDirect ? area : _world!.Area);
        return isDirect ? null : _world;
    }

    /// <param name="view">What is drawn.</param>
    /// <param name="below">Where that lies on which a view without a background is drawn.</param>
    /// <param name="area">Where it is drawn.</param>
    private void DrawAll(View view, in Area below, in Area area)
    {
        if (view.Background is { } background)
        {
            Clear(background with { A = 0f }, area);
        }
        else
        {
            if (below != area)
            {
                below.CopyTo(_gl, area);
            }
            area.Clear(_gl, Gl.DepthBit);
        }
        _meshes.Draw(view, CollectionsMarshal.AsSpan(view.Meshes), area);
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
