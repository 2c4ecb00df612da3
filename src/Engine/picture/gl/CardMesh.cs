using System.Runtime.CompilerServices;

namespace Velmora.Engine;

/// <summary>A mesh on the graphics card.</summary>
internal sealed class CardMesh
{
    private readonly Gl _gl;
    private readonly uint _array, _vertices, _indices;
    private int _version = -1;

    public unsafe CardMesh(Gl gl)
    {
        _gl = gl;
        _array = Gl.Make(gl.GenVertexArrays);
        _vertices = Gl.Make(gl.GenBuffers);
        _indices = Gl.Make(gl.GenBuffers);
        int stride = Unsafe.SizeOf<MeshVertex>();
        gl.BindVertexArray(_array);
        gl.BindBuffer(Gl.ElementArrayBuffer, _indices);
        gl.BindBuffer(Gl.ArrayBuffer, _vertices);
        gl.Attribute(0, 3, Gl.Float, false, stride, 0);
        gl.Attribute(1, 3, Gl.Float, false, stride, 12);
        gl.Attribute(2, 4, Gl.UnsignedByte, true, stride, 24);
        gl.Attribute(3, 2, Gl.Float, false, stride, 28);
        gl.Attribute(4, 1, Gl.UnsignedByte, false, stride, 36);
        gl.Attribute(5, 1, Gl.UnsignedByte, true, stride, 37);
    }

    /// <summary>Makes this the mesh that is drawn, its corners as they are now.</summary>
    public unsafe void Bind(Mesh mesh)
    {
        _gl.BindVertexArray(_array);
        if (_version == mesh.Version)
        {
            return;
        }
        if (_version < 0)
        {
            _gl.Fill<ushort>(Gl.ElementArrayBuffer, mesh.Indices, Gl.StaticDraw);
        }
        _gl.BindBuffer(Gl.ArrayBuffer, _vertices);
        _gl.Fill<MeshVertex>(Gl.ArrayBuffer, mesh.Vertices, mesh.Version == 0 ? Gl.StaticDraw : Gl.StreamDraw);
        _version = mesh.Version;
    }

    public unsafe void Free()
    {
        Gl.Free(_gl.DeleteVertexArrays, _array);
        Gl.Free(_gl.DeleteBuffers, _vertices);
        Gl.Free(_gl.DeleteBuffers, _indices);
    }
}
