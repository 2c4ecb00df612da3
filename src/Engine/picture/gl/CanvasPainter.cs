using System.Numerics;
using System.Runtime.CompilerServices;

namespace Velmora.Engine;

/// <summary>Draws the user interface: one call for each batch, its vertices copied to the card only when they changed.</summary>
internal sealed unsafe class CanvasPainter(Gl gl, CardTextures textures)
{
    private readonly ShaderSet _shaders = new(gl, "canvas", "canvas");
    private readonly CardCache<CanvasMesh, Copy> _copies = new(copy =>
    {
        Gl.Free(gl.DeleteVertexArrays, copy.VertexArray);
        Gl.Free(gl.DeleteBuffers, copy.Buffer);
    });

    private Area _area;

    private sealed class Copy(uint vertexArray, uint buffer)
    {
        public uint VertexArray { get; } = vertexArray;
        public uint Buffer { get; } = buffer;
        public int Version { get; set; } = -1;
    }

    /// <summary>Draws into the area that was begun last.</summary>
    public void Draw(List<CanvasDraw> draws, in Area area)
    {
        _area = area;
        gl.Disable(Gl.DepthTest);
        gl.Disable(Gl.CullFaces);
        gl.Enable(Gl.Blend);
        // The picture's alpha says how much it shines, and nothing shines through the user interface.
        gl.BlendFuncSeparate(Gl.One, Gl.OneMinusSourceAlpha, Gl.Zero, Gl.OneMinusSourceAlpha);
        foreach (CanvasDraw draw in draws)
        {
            if (draw.VertexCount > 0 && Clip(draw.Clip))
            {
                Draw(draw);
            }
        }
        gl.Disable(Gl.ScissorTest);
    }

    public void Prepare(Material material) => _shaders.For(material);

    public void NextFrame() => _copies.NextFrame();

    private void Draw(in CanvasDraw draw)
    {
        BindVertices(draw.Mesh);
        ShaderProgram shader = _shaders.For(draw.Material);
        shader.Use();
        shader.Apply(draw.Material, textures);
        textures.Bind(draw.Texture, isImage: true);
        Vector4 size = new(_area.Width, _area.Height, 0f, 0f);
        gl.Uniform4fv(shader.Place("pictureSize"), 1, &size.X);
        gl.DrawArrays(Gl.Triangles, draw.FirstVertex, draw.VertexCount);
    }

    /// <summary>False when nothing is left to be seen.</summary>
    private bool Clip(Rect? clip)
    {
        gl.Switch(Gl.ScissorTest, clip is not null);
        if (clip is { } area)
        {
            int x = (int)MathF.Round(area.X), y = (int)MathF.Round(area.Y);
            int width = (int)MathF.Round(area.XMax) - x, height = (int)MathF.Round(area.YMax) - y;
            if (width <= 0 || height <= 0)
            {
                return false;
            }
            gl.Scissor(_area.X + x, _area.Y + y, width, height);
        }
        return true;
    }

    private void BindVertices(CanvasMesh mesh)
    {
        Copy? copy = _copies.Find(mesh);
        if (copy is null)
        {
            copy = _copies.Add(mesh, new Copy(Gl.Make(gl.GenVertexArrays), Gl.Make(gl.GenBuffers)));
            int stride = Unsafe.SizeOf<CanvasVertex>();
            gl.BindVertexArray(copy.VertexArray);
            gl.BindBuffer(Gl.ArrayBuffer, copy.Buffer);
            gl.Attribute(0, 2, Gl.Float, false, stride, 0);
            gl.Attribute(1, 2, Gl.Float, false, stride, 8);
            gl.Attribute(2, 4, Gl.UnsignedByte, true, stride, 16);
            gl.Attribute(3, 1, Gl.Float, false, stride, 20);
        }
        gl.BindVertexArray(copy.VertexArray);
        if (copy.Version != mesh.Version)
        {
            gl.BindBuffer(Gl.ArrayBuffer, copy.Buffer);
            gl.Fill<CanvasVertex>(Gl.ArrayBuffer, mesh.Vertices.AsSpan(0, mesh.Count), Gl.StreamDraw);
            copy.Version = mesh.Version;
        }
    }
}
