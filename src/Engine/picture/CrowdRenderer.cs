using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Shows one mesh at many places at once, for crowds that have no scene objects. Nobody checks whether they are in the picture.</summary>
public sealed class CrowdRenderer : Renderer
{
    public Mesh? Mesh { get; set; }

    /// <summary>The places, to be filled anew whenever something has moved.</summary>
    [NotCopied]
    public List<MeshInstance> Instances { get; } = [];

    internal override void Draw(Sight sight)
    {
        if (Mesh is { IsDestroyed: false } mesh)
        {
            sight.Add(this, mesh, CollectionsMarshal.AsSpan(Instances));
        }
    }
}
