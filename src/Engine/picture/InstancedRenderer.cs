using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Draws one mesh at many places in one call, without a scene object for each. Instances outside the view are drawn, too.</summary>
public sealed class InstancedRenderer : Renderer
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
