using System.Numerics;

namespace Velmora.Engine;

/// <summary>Blending with what lies behind.</summary>
internal enum Mixing
{
    /// <summary>Opaque.</summary>
    Cover,

    /// <summary>Alpha blending.</summary>
    Fade,

    /// <summary>Like <see cref="Fade"/>, and the picture glows there.</summary>
    Shine,
}

/// <summary>
/// How a surface is drawn: a shader with its settings by name. Copies are independent.
/// For bodies of the world there are "surface", lit by the scene, and the see-through "veil" and "glow", which shine by themselves.
/// </summary>
public sealed class Material(string shader) : EngineObject
{
    private const int SeeThroughQueue = 3000;
    private const float Faintest = 1f / 255f;

    private readonly Dictionary<string, Vector4> _values = new() { ["_Color"] = Vector4.One };
    private readonly Dictionary<string, Texture?> _textures = [];
    private readonly SortedSet<string> _keywords = [];

    /// <summary>A soft spark of light, the look of particles that were given no other.</summary>
    public static Material Spark { get; } = new("glow") { Texture = Texture.Paint(64, static (x, y) => MathF.Pow(MathF.Max(1f - MathF.Sqrt(x * x + y * y), 0f), 2f)) };

    public string Shader { get; } = shader;

    /// <summary>The shader's name with the keywords that are on, which together say what program draws this.</summary>
    internal string Variant { get; private set; } = shader;

    /// <summary>Counts the changes of all that a body's picture depends on.</summary>
    internal int Version { get; private set; }

    /// <summary>Whether this is the look of a body of the world, not of something on a canvas.</summary>
    internal bool IsForBodies => Shader is "surface" or "veil" or "glow";

    /// <summary>Order among all that is drawn; 3000 and above is see-through and sorted from far to near; -1 takes the shader's own.</summary>
    public int Queue { get; set; } = -1;

    /// <summary>The queue that counts, the shader's own one included.</summary>
    public int DrawOrder => Queue >= 0 ? Queue : Shader is "veil" or "glow" ? SeeThroughQueue : 2000;

    internal bool IsSeeThrough => DrawOrder >= SeeThroughQueue;

    /// <summary>Set by "_DstBlend": 0 covers, 1 shines, any other fades.</summary>
    internal Mixing Mixing => _values.TryGetValue("_DstBlend", out Vector4 target)
        ? target.X switch { 0f => Mixing.Cover, 1f => Mixing.Shine, _ => Mixing.Fade }
        : Shader switch { "veil" => Mixing.Fade, "glow" => Mixing.Shine, _ => Mixing.Cover };

    /// <summary>What kind of surface the game takes this for, like "Transparent"; drawing does not depend on it.</summary>
    public string RenderType { get; set; } = "";

    public Color Color
    {
        get => GetVector("_Color") is var color ? new Color(color.X, color.Y, color.Z, color.W) : default;
        set => SetVector("_Color", new Vector4(value.R, value.G, value.B, value.A));
    }

    public Texture? Texture
    {
        get => GetTexture("_MainTex");
        set => SetTexture("_MainTex", value);
    }

    /// <summary>Cuts off what cannot be seen of a sheet in this look. False when nothing is left.</summary>
    internal bool Trim(ref MeshInstance sheet)
    {
        Texture? texture = Texture;
        if (Shader is not ("veil" or "glow") || texture == null)
        {
            return true;
        }
        float strength = sheet.Tint.A * Color.A;
        // Light sinks as it fades: only what rises above this height is left. See "glow.frag".
        bool isSeen = texture.Outline.Find(Shader == "glow" ? 1f - strength : 0f, out Vector4 cut) && strength > Faintest;
        sheet.Cut = cut;
        return isSeen;
    }

    public Material Copy()
    {
        Material copy = new(Shader) { Name = Name, Queue = Queue, RenderType = RenderType };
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

    public void SetFloat(string name, float value) => SetVector(name, new Vector4(value, 0f, 0f, 0f));

    public Vector4 GetVector(string name) => _values.GetValueOrDefault(name);

    public bool TryGetVector(string name, out Vector4 value) => _values.TryGetValue(name, out value);

    public void SetVector(string name, Vector4 value)
    {
        _values[name] = value;
        Version++;
    }

    public Texture? GetTexture(string name) => _textures.GetValueOrDefault(name);

    public void SetTexture(string name, Texture? texture)
    {
        _textures[name] = texture;
        Version++;
        if (name == "_MainTex")
        {
            SetKeyword("TEXTURED", texture != null);
        }
    }

    public bool HasKeyword(string keyword) => _keywords.Contains(keyword);

    public void SetKeyword(string keyword, bool on)
    {
        if (on ? _keywords.Add(keyword) : _keywords.Remove(keyword))
        {
            Version++;
            Variant = string.Join('\n', _keywords.Prepend(Shader));
        }
    }
}
