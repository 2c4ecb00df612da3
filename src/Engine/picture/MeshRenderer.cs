using System.Numerics;

namespace Velmora.Engine;

/// <summary>Shows a mesh where its object is. Equal ones are drawn together.</summary>
public class MeshRenderer : Renderer
{
    [NotCopied]
    private Mesh? _measured;

    [NotCopied]
    private int _version;

    [NotCopied]
    private Vector3 _center;

    [NotCopied]
    private float _radius;

    public Mesh? Mesh { get; set; }

    /// <summary>Multiplies the colours of the mesh.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>Mixed over the mesh's colours by its alpha: the flash of a hit.</summary>
    public Color Flash { get; set; }

    internal override void Draw(Sight sight)
    {
        if (Mesh is { IsDestroyed: false } mesh && IsSeen(sight, mesh))
        {
            sight.Add(this, sight.Detail(mesh, _center, _radius / Reach), new MeshInstance(Place, Tint) { Flash = Flash, FirstJoint = AddPose(sight) });
        }
    }

    private protected virtual Matrix4x4 Place => Transform.LocalToWorld;

    /// <summary>How much room the mesh may take, compared with how it was made.</summary>
    private protected virtual float Reach => 1f;

    /// <summary>Adds the joints that bend the mesh and says where they begin.</summary>
    private protected virtual int AddPose(Sight sight) => 0;

    private bool IsSeen(Sight sight, Mesh mesh)
    {
        int version = Transform.Version;
        if (version != _version || !ReferenceEquals(mesh, _measured))
        {
            Vector3 scale = Vector3.Abs(Transform.WorldScale);
            (_version, _measured) = (version, mesh);
            _center = Transform.ToWorld(mesh.Bounds.Center);
            _radius = mesh.Bounds.Extents.Length() * Reach * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z));
        }
        return sight.Sees(_center, _radius);
    }
}
