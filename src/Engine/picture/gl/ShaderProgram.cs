using System.Numerics;
using System.Text;

namespace Velmora.Engine;

/// <summary>A shader on the graphics card, with the places of the settings that materials give it by name.</summary>
internal sealed unsafe class ShaderProgram
{
    private const int NameLength = 64;

    private readonly Gl _gl;
    private readonly uint _name;
    private readonly Dictionary<string, int> _places = [];
    private readonly List<(string Name, int Place, bool IsVector)> _values = [];
    private readonly List<(string Name, int Unit)> _textures = [];

    public ShaderProgram(Gl gl, string vertexCode, string fragmentCode)
    {
        _gl = gl;
        _name = gl.CreateProgram();
        uint vertex = Compile(Gl.VertexShader, vertexCode), fragment = Compile(Gl.FragmentShader, fragmentCode);
        gl.AttachShader(_name, vertex);
        gl.AttachShader(_name, fragment);
        gl.LinkProgram(_name);
        gl.DeleteShader(vertex);
        gl.DeleteShader(fragment);
        int linked;
        gl.GetProgramiv(_name, Gl.LinkStatus, &linked);
        if (linked == 0)
        {
            throw new InvalidDataException(Complaint(gl.GetProgramInfoLog, _name));
        }
        FindSettings();
    }

    public void Use() => _gl.UseProgram(_name);

    /// <summary>Where a setting that the painter itself gives lies; -1 when the shader has none of that name.</summary>
    public int Place(string name) => _places.GetValueOrDefault(name, -1);

    /// <summary>Connects a texture that the painter itself gives with the unit on which it is bound.</summary>
    public void ReadTexture(string name, int unit)
    {
        if (_places.TryGetValue(name, out int place))
        {
            _gl.Uniform1i(place, unit);
        }
    }

    /// <summary>Connects a block of shared settings with the buffer bound at this number.</summary>
    public void ReadBlock(string name, uint binding)
    {
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
        {
            uint index = _gl.GetUniformBlockIndex(_name, text);
            if (index != uint.MaxValue)
            {
                _gl.UniformBlockBinding(_name, index, binding);
            }
        }
    }

    /// <summary>Gives the shader in use the material's settings; those that the material lacks are white for colours, else 0.</summary>
    public void Apply(Material? material, CardTextures textures)
    {
        foreach ((string name, int place, bool isVector) in _values)
        {
            Vector4 value = material != null && material.TryGetVector(name, out Vector4 given) ? given : name == "_Color" ? Vector4.One : default;
            if (isVector)
            {
                _gl.Uniform4fv(place, 1, &value.X);
            }
            else
            {
                _gl.Uniform1f(place, value.X);
            }
        }
        foreach ((string name, int unit) in _textures)
        {
            textures.Bind(material == null ? null : material.GetTexture(name), unit);
        }
    }

    // By convention the names of material settings begin with an underscore.
    private void FindSettings()
    {
        Use();
        int count;
        _gl.GetProgramiv(_name, Gl.ActiveUniforms, &count);
        byte* text = stackalloc byte[NameLength];
        for (uint i = 0; i < count; i++)
        {
            int length, size;
            uint type;
            _gl.GetActiveUniform(_name, i, NameLength, &length, &size, &type, text);
            string name = Encoding.ASCII.GetString(text, length);
            int place = _gl.GetUniformLocation(_name, text);
            if (name[0] != '_')
            {
                _places.Add(name, place);
            }
            else if (type is Gl.FloatVector4 or Gl.Float)
            {
                _values.Add((name, place, type == Gl.FloatVector4));
            }
            else
            {
                int unit = name == "_MainTex" ? 0 : _textures.Count + 1;
                _gl.Uniform1i(place, unit);
                _textures.Add((name, unit));
            }
        }
    }

    private uint Compile(uint kind, string code)
    {
        uint shader = _gl.CreateShader(kind);
        fixed (byte* text = Encoding.UTF8.GetBytes(code + '\0'))
        {
            byte* start = text;
            _gl.ShaderSource(shader, 1, &start, null);
        }
        _gl.CompileShader(shader);
        int compiled;
        _gl.GetShaderiv(shader, Gl.CompileStatus, &compiled);
        return compiled != 0 ? shader : throw new InvalidDataException(Complaint(_gl.GetShaderInfoLog, shader));
    }

    private static string Complaint(delegate* unmanaged<uint, int, int*, byte*, void> read, uint name)
    {
        byte* text = stackalloc byte[2048];
        int length;
        read(name, 2048, &length, text);
        return Encoding.UTF8.GetString(text, length).Trim();
    }
}
