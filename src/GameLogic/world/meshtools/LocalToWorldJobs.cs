using System.Numerics;

namespace GameLogic.MeshTools;

/// <summary>Where the corners of a stiff mesh are in the world.</summary>
internal readonly record struct MeshLocalToWorldJob(Matrix4x4 LocalToWorldMatrix, MeshVertex[] Vertices, Vector3[] WorldPositions)
{
    public void Execute(int index) => WorldPositions[index] = Vector3.Transform(Vertices[index].Position, LocalToWorldMatrix);
}

/// <summary>Where the corners of a mesh that bends are in the world. Each moves with one bone.</summary>
/// <param name="Bones">From where each bone is in the mesh to where it is in the world.</param>
internal readonly record struct SkinLocalToWorldJob(Matrix4x4[] Bones, MeshVertex[] Vertices, Vector3[] WorldPositions)
{
    public void Execute(int index) => WorldPositions[index] = Vector3.Transform(Vertices[index].Position, Bones[Vertices[index].Joint]);
}
