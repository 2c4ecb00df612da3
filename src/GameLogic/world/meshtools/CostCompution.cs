using System.Numerics;

namespace GameLogic.MeshTools;

/// <summary>Finds out which corners of a mesh can go without being missed.</summary>
public static class CostCompution
{
    /// <summary>For each vertex, how much the mesh changes when it is pulled onto a neighbour, and the neighbour for which that is least.</summary>
    /// <param name="fBorderCurvature">What the rim of an open surface counts.</param>
    /// <param name="fOriginalMeshSize">The length that counts as 1.</param>
    /// <exception cref="ArgumentException">There is no room for the results.</exception>
    public static void Compute(
        List<Vertex> vertices, TriangleList[] triangleLists, RelevanceSphere[] aRelevanceSpheres,
        bool bUseEdgeLength, bool bUseCurvature, float fBorderCurvature, float fOriginalMeshSize, float[] costs, int[] collapses)
    {
        if (costs.Length < vertices.Count || collapses.Length < vertices.Count)
        {
            throw new ArgumentException($"The mesh has {vertices.Count} vertices, but there is room for {costs.Length} costs and {collapses.Length} collapses.");
        }
        // Flat records, for the cores read them all over and over.
        ComputeCostJob job = new()
        {
            Vertices = [.. vertices.Select(static vertex => new StructVertex(
                vertex._position, vertex._positionWorld, vertex._id,
                [.. vertex._listNeighbors.Select(static neighbor => neighbor._id)],
                [.. vertex._listFaces.Select(static face => face._index)],
                vertex.IsBorder()))],
            Triangles = [.. triangleLists.SelectMany(static part => part.ListTriangles).Select(static face => new StructTriangle(face._indices, face._normal))],
            Spheres = [.. aRelevanceSpheres.Select(static sphere => new StructRelevanceSphere(
                Matrix4x4.CreateScale(sphere.Scale) * Matrix4x4.CreateFromQuaternion(sphere.Rotation) * Matrix4x4.CreateTranslation(sphere.Position),
                sphere.Relevance))],
            Result = costs,
            Collapse = collapses,
            UseEdgeLength = bUseEdgeLength,
            UseCurvature = bUseCurvature,
            BorderCurvature = fBorderCurvature,
            OriginalMeshSize = fOriginalMeshSize,
        };
        System.Threading.Tasks.Parallel.For(0, vertices.Count, job.Execute);
    }
}
