using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>
/// A picture, with its depth, of all that stands still. While the camera rests or hardly moves, only what moves is drawn over it,
/// and around that once more what its shadow may fall on.
/// </summary>
internal sealed unsafe class StillPicture(Gl gl, MeshPainter meshes)
{
    // In pixels. Where edges are not smooth, they move by whole ones anyway.
    private const float LargestShift = 0.6f;

    // A picture that lasts for fewer than three frames is not worth keeping.
    private const float LongestStep = LargestShift / 3f;

    // Shares of the picture: where more is to be drawn again, all may be.
    private const float MostTouched = 0.5f;

    // Below the floor, in case a shadow falls over its edge.
    private const float Lowest = -1f;

    private readonly StillView _kept = new();
    private StillView _now = new(), _last = new();
    private readonly List<PixelArea> _touched = [];
    private readonly List<MeshDraw> _part = [];
    private (Lighting Light, Finish? Finish, int Shadows) _air;
    private Target? _picture;

    /// <summary>Draws the bodies of a view into a picture with depth. False when it is better to draw all of them.</summary>
    public bool Draw(DrawList list, View view, in Area area)
    {
        Vector2 size = new(area.Width, area.Height);
        (_now, _last) = (_last, _now);
        _now.Take(list, view.Meshes, view.WorldToCamera * view.Projection, size, onlyCasters: false);
        if (!FindTouched(list, view, size))
        {
            return false;
        }
        (Lighting, Finish?, int) air = (view.Lighting, view.Finish, meshes.ShadowVersion);
        if (!Fits(area) || _air != air || !(_now.ShiftFrom(_kept) <= LargestShift))
        {
            if (!(_now.ShiftFrom(_last) <= LongestStep))
            {
                return false;
            }
            _air = air;
            _kept.Take(list, view.Meshes, view.WorldToCamera * view.Projection, size, onlyCasters: false);
            Keep(view, area);
        }
        _picture!.Area.CopyTo(gl, area, bits: Gl.ColorBit | Gl.DepthBit);
        area.Begin(gl);
        DrawTouched(list, view, area, size);
        Choose(view, isStill: false);
        meshes.Draw(view, CollectionsMarshal.AsSpan(_part), area);
        return true;
    }

    private bool Fits(in Area area) => _picture is not null && _picture.Area.Width == area.Width && _picture.Area.Height == area.Height;

    private void Keep(View view, in Area area)
    {
        if (!Fits(area))
        {
            _picture?.Free();
            _picture = new Target(gl, area.Width, area.Height, hasDepth: true);
        }
        Color background = view.Background!.Value;
        gl.ClearColor(background.R, background.G, background.B, 0f);
        _picture!.Area.Clear(gl, Gl.ColorBit | Gl.DepthBit);
        Choose(view, isStill: true);
        meshes.Draw(view, CollectionsMarshal.AsSpan(_part), _picture.Area, isStill: true);
    }

    private void Choose(View view, bool isStill)
    {
        _part.Clear();
        foreach (MeshDraw draw in view.Meshes)
        {
            if (draw.IsStill == isStill)
            {
                _part.Add(draw);
            }
        }
    }

    /// <summary>Finds where shadows move. False when that is nearly everywhere.</summary>
    private bool FindTouched(DrawList list, View view, Vector2 size)
    {
        _touched.Clear();
        Vector3 toLight = view.Lighting.ToLight;
        Matrix4x4 toClip = view.WorldToCamera * view.Projection;
        if (!view.Lighting.HasShadows || toLight.Y < 0.1f)
        {
            return true;
        }
        PixelArea ground = FindGround(list, view, size);
        foreach (MeshDraw draw in view.Meshes)
        {
            for (int i = 0; draw is { CastsShadow: true, IsStill: false } && i < draw.InstanceCount; i++)
            {
                Touch(new Room(draw.Mesh, list.Instances[draw.FirstInstance + i]).In(toClip, size, toLight / -toLight.Y, Lowest).Cut(ground));
            }
        }
        int count = 0;
        foreach (PixelArea area in _touched)
        {
            count += area.Count;
        }
        return count <= size.X * size.Y * MostTouched;
    }

    /// <summary>The part of the picture in which there is anything that a shadow may fall on.</summary>
    private static PixelArea FindGround(DrawList list, View view, Vector2 size)
    {
        Matrix4x4 toClip = view.WorldToCamera * view.Projection;
        PixelArea all = PixelArea.All(size), ground = default;
        foreach (ref readonly MeshDraw draw in CollectionsMarshal.AsSpan(view.Meshes)[view.BackdropCount..])
        {
            for (int i = 0; draw.IsStill && i < draw.InstanceCount && ground != all; i++)
            {
                ground = ground.Join(new Room(draw.Mesh, list.Instances[draw.FirstInstance + i]).In(toClip, size));
            }
        }
        return ground;
    }

    private void Touch(PixelArea area)
    {
        if (area.IsEmpty)
        {
            return;
        }
        for (int i = _touched.Count - 1; i >= 0; i--)
        {
            // Two that nearly lie in each other are cheaper together.
            if (_touched[i].Join(area).Count <= _touched[i].Count + area.Count)
            {
                area = area.Join(_touched[i]);
                _touched.RemoveAt(i);
                i = _touched.Count;
            }
        }
        _touched.Add(area);
    }

    /// <summary>Draws again what a moving shadow may fall on: right over itself, so that nothing hidden costs anything.</summary>
    private void DrawTouched(DrawList list, View view, in Area area, Vector2 size)
    {
        Matrix4x4 toClip = view.WorldToCamera * view.Projection;
        gl.Enable(Gl.ScissorTest);
        // What has moved by a part of a pixel must not disappear in itself.
        gl.Switch(Gl.PolygonOffsetFill, _now.ShiftFrom(_kept) > 0.02f);
        gl.PolygonOffset(-1f, -1f);
        foreach (PixelArea touched in _touched)
        {
            _part.Clear();
            foreach (ref readonly MeshDraw draw in CollectionsMarshal.AsSpan(view.Meshes)[view.BackdropCount..])
            {
                for (int i = 0; draw.IsStill && i < draw.InstanceCount; i++)
                {
                    if (new Room(draw.Mesh, list.Instances[draw.FirstInstance + i]).In(toClip, size).Overlaps(touched))
                    {
                        _part.Add(draw with { FirstInstance = draw.FirstInstance + i, InstanceCount = 1 });
                    }
                }
            }
            gl.Scissor(touched.X, touched.Y, touched.XMax - touched.X, touched.YMax - touched.Y);
            meshes.Draw(view, CollectionsMarshal.AsSpan(_part), area);
        }
        gl.Disable(Gl.PolygonOffsetFill);
        gl.Disable(Gl.ScissorTest);
    }
}
