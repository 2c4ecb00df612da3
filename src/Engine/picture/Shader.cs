using System.Reflection;

namespace Velmora.Engine;

/// <summary>A way of drawing surfaces. <see cref="Material"/> names it and adds the settings.</summary>
public sealed class Shader : EngineObject
{
    private static readonly Dictionary<string, Shader?> s_known = [];

    private Shader(string name) => Name = name;

    /// <summary>The shader with this name, or null.</summary>
    public static Shader? Find(string name)
    {
        if (!s_known.TryGetValue(name, out Shader? shader))
        {
            shader = Assembly.GetExecutingAssembly().GetManifestResourceInfo(name + ".frag") is null ? null : new Shader(name);
            s_known[name] = shader;
        }
        return shader;
    }
}

/// <summary>The shaders, with their keywords, that the game is going to need.</summary>
public sealed class ShaderVariants(IReadOnlyList<Material> materials) : EngineObject
{
    public IReadOnlyList<Material> Materials { get; } = materials;

    /// <summary>Makes them ready now, so that no frame has to wait for one later.</summary>
    public void WarmUp()
    {
        foreach (Material material in Materials)
        {
            App.Host.Prepare(material);
        }
    }
}
