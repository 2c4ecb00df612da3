using System.Numerics;

namespace Velmora.Engine;

/// <summary>Gives a finished view its glow and its dark corners.</summary>
internal sealed unsafe class FinishPainter(Gl gl)
{
    private readonly ShaderSet _shaders = new(gl, "screen", "finish", static program =>
    {
        program.ReadTexture("picture", 0);
        program.ReadTexture("wide", 1);
        program.ReadTexture("shine", 1);
    });
    private readonly Material _shine = new("shine"), _blur = new("blur"), _halo = new("halo");
    private readonly uint _nothing = Gl.Make(gl.GenVertexArrays);
    private Target? _narrow, _narrowHalf, _wide, _wideHalf;

    public void Draw(Finish finish, Target view, in Area picture)
    {
        Resize(picture.Width, picture.Height);
        gl.Disable(Gl.DepthTest);
        gl.Disable(Gl.Blend);
        gl.Disable(Gl.CullFaces);
        gl.BindVertexArray(_nothing);
        if (finish.Glow > 0f)
        {
            Pass(_shine, view, _narrow!, default);
            Blur(_narrow!, _narrowHalf!);
            Pass(_blur, _narrow!, _wide!, default);
            Blur(_wide!, _wideHalf!);
            Blur(_wide!, _wideHalf!);
            _wide!.Bind(1);
            // Put together while they are small: the last pass looks at each pixel of the picture.
            Pass(_halo, _narrow!, _narrowHalf!, default);
        }
        _narrowHalf!.Bind(1);
        ShaderProgram last = _shaders.For(null);
        last.Use();
        Vector4 strengths = new(finish.Glow, finish.Vignette, 0f, 0f);
        gl.Uniform4fv(last.Place("finish"), 1, &strengths.X);
        Cover(view, picture);
    }

    private void Blur(Target target, Target half)
    {
        Pass(_blur, target, half, new Vector4(1f / target.Area.Width, 0f, 0f, 0f));
        Pass(_blur, half, target, new Vector4(0f, 1f / target.Area.Height, 0f, 0f));
    }

    private void Pass(Material material, Target from, Target to, Vector4 direction)
    {
        ShaderProgram shader = _shaders.For(material);
        shader.Use();
        gl.Uniform4fv(shader.Place("direction"), 1, &direction.X);
        Cover(from, to.Area);
    }

    private void Cover(Target from, in Area to)
    {
        to.Begin(gl);
        from.Bind(0);
        gl.DrawArrays(Gl.Triangles, 0, 3);
    }

    private void Resize(int width, int height)
    {
        int narrowWidth = Math.Max(width / 4, 1), narrowHeight = Math.Max(height / 4, 1);
        if (_narrow is not null && _narrow.Area.Width == narrowWidth && _narrow.Area.Height == narrowHeight)
        {
            return;
        }
        Replace(ref _narrow, narrowWidth, narrowHeight);
        Replace(ref _narrowHalf, narrowWidth, narrowHeight);
        Replace(ref _wide, Math.Max(width / 16, 1), Math.Max(height / 16, 1));
        Replace(ref _wideHalf, Math.Max(width / 16, 1), Math.Max(height / 16, 1));
    }

    private void Replace(ref Target? target, int width, int height)
    {
        target?.Free();
        target = new Target(gl, width, height);
    }
}
