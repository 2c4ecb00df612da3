using System.Numerics;

namespace Velmora.Engine;

/// <summary>A mesh with its skeleton, clips and attachment points.</summary>
public sealed class Model(Mesh mesh) : EngineObject, IAssetParts
{
    public Mesh Mesh { get; } = mesh;

    /// <summary>Each joint comes after the one that it hangs on. None for a stiff body.</summary>
    public ModelJoint[] Joints { get; init; } = [];

    public Clip[] Clips { get; init; } = [];

    public Attachment[] Attachments { get; init; } = [];

    /// <summary>The cubes into which the body bursts, by colour; none for bodies that do not.</summary>
    public CubeGroup[] Cubes { get; init; } = [];

    public IEnumerable<EngineObject> Parts => [Mesh];

    /// <summary>Moves the joints into a pose, which gives the matrices for skinning.</summary>
    /// <param name="pose">For each joint, its place seen from the joint above it.</param>
    /// <param name="moves">Receives for each joint how it moves the corners of the mesh.</param>
    public void Bend(ReadOnlySpan<JointPose> pose, Span<Matrix4x4> moves)
    {
        ReadOnlySpan<ModelJoint> joints = Joints;
        for (int i = 0; i < joints.Length; i++)
        {
            Matrix4x4 place = pose[i].ToMatrix();
            moves[i] = joints[i].Parent < 0 ? place : place * moves[joints[i].Parent];
        }
        // These matrices start at the joints, but vertices are measured from the floor.
        for (int i = 0; i < joints.Length; i++)
        {
            moves[i].Translation = Vector3.Transform(-joints[i].Place, moves[i]);
        }
    }
}

/// <summary>A point about which a part of a body turns.</summary>
/// <param name="Parent">The number of the joint that it hangs on, or -1.</param>
/// <param name="Place">Where it is in the body at rest.</param>
public readonly record struct ModelJoint(string Name, int Parent, Vector3 Place);

/// <summary>A point where things hang on a body: a sword, an effect, a name. The object's child of that name is kept there.</summary>
/// <param name="Joint">The joint with which it moves, or -1.</param>
/// <param name="Place">Where it is in the body at rest.</param>
public readonly record struct Attachment(string Name, int Joint, Vector3 Place)
{
    /// <summary>Moves the child to the point after its joint has moved.</summary>
    internal void Move(Transform child, in Matrix4x4 move)
    {
        Vector3 right = Vector3.TransformNormal(Vector3.UnitX, move), up = Vector3.TransformNormal(Vector3.UnitY, move), forward = Vector3.TransformNormal(Vector3.UnitZ, move);
        child.LocalPosition = Vector3.Transform(Place, move);
        child.LocalRotation = Maths.Look(forward, up, Quaternion.Identity);
        child.LocalScale = new Vector3(right.Length(), up.Length(), forward.Length());
    }
}

/// <summary>Equal cubes of a body that bursts.</summary>
/// <param name="Uv">For each corner of a cube, where its colour lies in the palette's texture.</param>
/// <param name="Points">The middles of the cubes in a body that lies on its back: x right, y backward, z up.</param>
public sealed record CubeGroup(Vector2[] Uv, Vector3[] Points);
