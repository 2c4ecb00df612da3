using System.Numerics;
using Parallel = System.Threading.Tasks.Parallel;

namespace GameLogic.MeshTools;

/// <summary>Finds out on all cores where the corners of a mesh are in the world.</summary>
public static class LocalToWorldTransformation
{
    /// <summary>Those of a figure as it stands now.</summary>
    /// <exception cref="ArgumentException">There is no room for them.</exception>
    public static void Transform(FigureRenderer skin, Vector3[] worldVertices)
    {
        if (skin.Pose.Length == 0)
        {
            // The figure has no pose yet.
            Transform((MeshRenderer)skin, worldVertices);
            return;
        }
        MeshVertex[] vertices = VerticesOf(skin, worldVertices);
        Parallel.For(0, vertices.Length, new SkinLocalToWorldJob(BonesOf(skin), vertices, worldVertices).Execute);
    }

    /// <summary>Those of a mesh that does not bend.</summary>
    /// <exception cref="ArgumentException">There is no room for them.</exception>
    public static void Transform(MeshRenderer filter, Vector3[] worldVertices)
    {
        MeshVertex[] vertices = VerticesOf(filter, worldVertices);
        Parallel.For(0, vertices.Length, new MeshLocalToWorldJob(filter.Transform.LocalToWorld, vertices, worldVertices).Execute);
    }

    /// <summary>From where each bone is in the mesh to where it is in the world.</summary>
    internal static Matrix4x4[] BonesOf(FigureRenderer skin)
    {
        Matrix4x4 place = skin.Transform.LocalToWorld;
        return Array.ConvertAll(skin.Pose, move => move * place);
    }

    private static MeshVertex[] VerticesOf(MeshRenderer renderer, Vector3[] worldVertices)
    {
        MeshVertex[] vertices = renderer.Mesh == null ? [] : renderer.Mesh.Vertices;
        return worldVertices.Length >= vertices.Length
            ? vertices
            : throw new ArgumentException($"The mesh has {vertices.Length} vertices, but there is room for {worldVertices.Length}.", nameof(worldVertices));
    }
}
