using System.Numerics;

namespace Velmora.Engine;

/// <summary>Shows a mesh where its object is. Equal ones are drawn together.</summary>
public class MeshRenderer : Renderer
{
    // Units a second for each unit of distance: a few pixels a second.
    private const float SlowestMove = 0.005f;

    // What has moved lately is likely to move on.
    private const float Calm = 0.5f;

    [NotCopied]
    private Mesh? _measured;

    [NotCopied]
    private int _version;

    [NotCopied]
    private Vector3 _center;

    [NotCopied]
    private float _radius;

    [NotCopied]
    private Vector3 _corner;

    [NotCopied]
    private (Color, Color) _look;

    [NotCopied]
    private float _changedAt;

    public Mesh? Mesh { get; set; }

    /// <summary>Multiplies the colours of the mesh.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>Mixed over the mesh's colours by its alpha: the flash of a hit.</summary>
    public Color Flash { get; set; }

    internal override void Draw(Sight sight)
    {
        if (Mesh is { IsDestroyed: false } mesh && IsSeen(sight, mesh))
        {
            if (_look != (Tint, Flash))
            {
                (_look, _changedAt) = ((Tint, Flash), Time.Now);
            }
            MeshInstance instance = new(Place, Tint) { Flash = Flash, FirstJoint = AddPose(sight) };
            sight.Add(this, sight.Detail(mesh, _center, _radius / Reach), instance, isStill: instance.FirstJoint == 0f && Time.Now - _changedAt > Calm);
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
            Vector3 corner = Transform.ToWorld(mesh.Bounds.Max);
            if (Vector3.Distance(corner, _corner) > SlowestMove * Time.Delta * sight.DistanceTo(_center))
            {
                _changedAt = Time.Now;
            }
            _corner = corner;
        }
        return sight.Sees(_center, _radius);
    }
}
