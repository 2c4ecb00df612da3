namespace Velmora.BasicLib.Attribute;

/// <summary>Where in the scene a component singleton sits, as names joined by "/".</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TMonoSingletonAttribute(string relativePath) : System.Attribute
{
    private readonly string m_absolutePath = relativePath;

    public string absolutePath => m_absolutePath;

    /// <summary>Whether the top object of the path survives scene changes.</summary>
    public bool dontDestroy { get; set; }
}
