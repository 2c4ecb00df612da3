using System.Numerics;

namespace Velmora.Engine;

/// <summary>Shows a mesh that bends: each corner moves with its joint.</summary>
public sealed class FigureRenderer : MeshRenderer
{
    private Model? _model;

    /// <summary>The body that is seen; gives the mesh as well.</summary>
    public Model? Model
    {
        get => _model;
        set
        {
            _model = value;
            Mesh = value == null ? null : value.Mesh;
        }
    }

    /// <summary>For every joint, from where it is in the mesh to where it is now, both in the object's own space. An empty one shows the mesh as it was made.</summary>
    [NotCopied]
    public Matrix4x4[] Pose { get; set; } = [];

    private protected override float Reach => 1.5f;

    private protected override int AddPose(Sight sight)
    {
        if (Pose.Length == 0)
        {
            return 0;
        }
        int first = sight.Joints.Count;
        sight.Joints.AddRange(Pose);
        return first;
    }
}
