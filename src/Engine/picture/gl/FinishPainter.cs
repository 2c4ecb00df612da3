using System.Numerics;

namespace Velmora.Engine;

/// <summary>Lets what is bright in a finished view bleed into its surroundings.</summary>
/// <param name="gl">The functions of OpenGL.</param>
/// <param name="isQuick">Whether thin bright lines may be missed, which saves a look at the whole picture, and the shine may be a frame old.</param>
internal sealed unsafe class FinishPainter(Gl gl, bool isQuick)
{
    // A cell has two pixels of the widest shine in each direction, so a look at each of its corners finds all that shines on it.
    private const int Cell = 32;

    private readonly ShaderSet _shaders = new(gl, "screen", "shine", Connect);
    private readonly ShaderProgram _cells = new ShaderSet(gl, "halo", "halo", Connect).For(null);
    private readonly Material _blur = new("blur");
    private readonly uint _nothing = Gl.Make(gl.GenVertexArrays);
    private int _frame = -1, _shineFrame = -1;
    private Area? _view;
    private Target? _half, _small, _narrow, _wide, _wideHalf;

    /// <param name="glow">How strongly.</param>
    /// <param name="view">What was drawn. Its alpha says how much it shines.</param>
    /// <param name="picture">Where it is seen; may be the same.</param>
    public void Draw(float glow, in Area view, in Area picture)
    {
        bool isNew = Resize(picture.Width, picture.Height);
        gl.Disable(Gl.DepthTest);
        gl.Disable(Gl.CullFaces);
        gl.BindVertexArray(_nothing);
        (_view, _frame) = (view, Time.FrameCount);
        if (!isQuick || isNew || _frame > _shineFrame + 2)
        {
            FindShine(view);
        }
        DrawCells(glow, picture);
    }

    /// <summary>
    /// Finds the shine for the next frames, every second time: it is so soft that nobody sees it follow later. Only now, when all is
    /// drawn, does it not matter that this waits for the view.
    /// </summary>
    public void RenewShine()
    {
        if (isQuick && _view is not null && _frame > _shineFrame + 1)
        {
            gl.Disable(Gl.DepthTest);
            gl.Disable(Gl.CullFaces);
            gl.BindVertexArray(_nothing);
            FindShine(_view.Value);
        }
        _view = null;
    }

    private void FindShine(in Area view)
    {
        _shineFrame = _frame;
        if (isQuick)
        {
            view.CopyTo(gl, _small!.Area, Gl.Linear);
        }
        else
        {
            view.CopyTo(gl, _half!.Area, Gl.Linear);
            _half.Area.CopyTo(gl, _small!.Area, Gl.Linear);
        }
        gl.Disable(Gl.Blend);
        Pass(null, _small, _narrow!, default);
        Pass(_blur, _narrow!, _wideHalf!, new Vector4(1f / _wide!.Area.Width, 0f, 0f, 0f));
        Pass(_blur, _wideHalf!, _wide, new Vector4(0f, 1f / _wide.Area.Height, 0f, 0f));
    }

    private void DrawCells(float glow, in Area picture)
    {
        picture.Begin(gl);
        gl.Enable(Gl.Blend);
        // Light upon light never gets brighter than white.
        gl.BlendFuncSeparate(Gl.One, Gl.OneMinusSourceColor, Gl.Zero, Gl.One);
        _narrow!.Bind(0);
        _wide!.Bind(1);
        _cells.Use();
        Vector4 grid = new((float)picture.Width / Cell, (float)picture.Height / Cell, 0f, 0f), strength = new(glow, 0f, 0f, 0f);
        gl.Uniform4fv(_cells.Place("grid"), 1, &grid.X);
        gl.Uniform4fv(_cells.Place("glow"), 1, &strength.X);
        gl.DrawArrays(Gl.Triangles, 0, (int)MathF.Ceiling(grid.X) * (int)MathF.Ceiling(grid.Y) * 6);
    }

    private static void Connect(ShaderProgram program)
    {
        program.ReadTexture("picture", 0);
        program.ReadTexture("wide", 1);
    }

    private void Pass(Material? material, Target from, Target to, Vector4 direction)
    {
        ShaderProgram shader = _shaders.For(material);
        shader.Use();
        gl.Uniform4fv(shader.Place("direction"), 1, &direction.X);
        to.Area.Begin(gl);
        from.Bind(0);
        gl.DrawArrays(Gl.Triangles, 0, 3);
    }

    /// <summary>Whether the pictures are new and still empty.</summary>
    private bool Resize(int width, int height)
    {
        if (_small is not null && _small.Area.Width == Math.Max(width / 4, 1) && _small.Area.Height == Math.Max(height / 4, 1))
        {
            return false;
        }
        if (!isQuick)
        {
            Replace(ref _half, width / 2, height / 2);
        }
        Replace(ref _small, width / 4, height / 4);
        Replace(ref _narrow, width / 4, height / 4);
        Replace(ref _wide, width / 16, height / 16);
        Replace(ref _wideHalf, width / 16, height / 16);
        return true;
    }

    private void Replace(ref Target? target, int width, int height)
    {
        target?.Free();
        target = new Target(gl, Math.Max(width, 1), Math.Max(height, 1));
    }
}
