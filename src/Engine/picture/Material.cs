using System.Numerics;

namespace Velmora.Engine;

/// <summary>How a surface is drawn: a shader with its settings by name. Copies are independent.</summary>
public sealed class Material(string shader) : EngineObject
{
    private readonly Dictionary<string, Vector4> _values = [];
    private readonly Dictionary<string, Texture?> _textures = [];
    private readonly SortedSet<string> _keywords = [];

    public string Shader { get; } = shader;

    /// <summary>The shader's name with the keywords that are on, which together say what program draws this.</summary>
    internal string Variant { get; private set; } = shader;

    /// <summary>Order among all that is drawn; 3000 and above is see-through and sorted from far to near; -1 takes the shader's own.</summary>
    public int Queue { get; set; } = -1;

    public Color Color
    {
        get => _values.TryGetValue("_Color", out Vector4 color) ? new Color(color.X, color.Y, color.Z, color.W) : Color.White;
        set => _values["_Color"] = new Vector4(value.R, value.G, value.B, value.A);
    }

    public Texture? Texture
    {
        get => GetTexture("_MainTex");
        set => SetTexture("_MainTex", value);
    }

    public Material Copy()
    {
        Material copy = new(Shader) { Name = Name, Queue = Queue };
        foreach ((string name, Vector4 value) in _values)
        {
            copy._values[name] = value;
        }
        foreach ((string name, Texture? texture) in _textures)
        {
            copy._textures[name] = texture;
        }
        copy._keywords.UnionWith(_keywords);
        copy.Variant = Variant;
        return copy;
    }

    public bool Has(string name) => _values.ContainsKey(name) || _textures.ContainsKey(name);

    public float GetFloat(string name) => _values.GetValueOrDefault(name).X;

    public void SetFloat(string name, float value) => _values[name] = new Vector4(value, 0f, 0f, 0f);

    public Vector4 GetVector(string name) => _values.GetValueOrDefault(name);

    public bool TryGetVector(string name, out Vector4 value) => _values.TryGetValue(name, out value);

    public void SetVector(string name, Vector4 value) => _values[name] = value;

    public Texture? GetTexture(string name) => _textures.GetValueOrDefault(name);

    public void SetTexture(string name, Texture? texture) => _textures[name] = texture;

    public bool HasKeyword(string keyword) => _keywords.Contains(keyword);

    public void SetKeyword(string keyword, bool on)
    {
        if (on ? _keywords.Add(keyword) : _keywords.Remove(keyword))
        {
            Variant = string.Join('\n', _keywords.Prepend(Shader));
        }
    }
}
