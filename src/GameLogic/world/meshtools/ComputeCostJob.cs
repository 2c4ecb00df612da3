using System.Numerics;

namespace GameLogic.MeshTools;

internal readonly record struct StructVertex(Vector3 Position, Vector3 PositionWorld, int ID, int[] Neighbors, int[] Faces, bool IsBorder);

internal readonly record struct StructTriangle(int[] Indices, Vector3 Normal);

internal readonly record struct StructRelevanceSphere(Matrix4x4 Transformation, float Relevance);

/// <summary>
/// The costs of Melax's polygon reduction: long edges on bent surfaces cost most. Each vertex is on its own, so any core may take any of them.
/// </summary>
internal sealed class ComputeCostJob
{
    private const float ALONE = -0.01f;
    private const float FLAT = 0.001f;

    public required StructVertex[] Vertices { get; init; }

    public required StructTriangle[] Triangles { get; init; }

    public required StructRelevanceSphere[] Spheres { get; init; }

    public required float[] Result { get; init; }

    public required int[] Collapse { get; init; }

    public bool UseEdgeLength { get; init; }

    public bool UseCurvature { get; init; }

    public float BorderCurvature { get; init; }

    public float OriginalMeshSize { get; init; }

    public void Execute(int index)
    {
        ref readonly StructVertex vertex = ref Vertices[index];
        (float least, int target) = (ALONE, -1);
        float relevance = RelevanceAt(vertex.PositionWorld);
        foreach (int neighbor in vertex.Neighbors)
        {
            float cost = CostOf(vertex, Vertices[neighbor], relevance);
            if (target < 0 || cost < least)
            {
                (least, target) = (cost, neighbor);
            }
        }
        (Result[index], Collapse[index]) = (least, target);
    }

    /// <summary>What the last sphere around the place says.</summary>
    private float RelevanceAt(Vector3 place)
    {
        float relevance = 0f;
        foreach (ref readonly StructRelevanceSphere sphere in Spheres.AsSpan())
        {
            if (Matrix4x4.Invert(sphere.Transformation, out Matrix4x4 toSphere) && Vector3.Transform(place, toSphere).Length() <= 0.5f)
            {
                relevance = sphere.Relevance;
            }
        }
        return relevance;
    }

    private float CostOf(in StructVertex from, in StructVertex to, float relevance)
    {
        float length = 1f;
        if (UseEdgeLength)
        {
            length = Vector3.Distance(to.Position, from.Position) / OriginalMeshSize;
            if (length < float.Epsilon)
            {
                return BorderCurvature;
            }
        }
        return length * (CurvatureOf(from, to.ID) + relevance);
    }

    /// <summary>How far a face of the vertex is turned away from those on both sides of the edge; the farthest one counts.</summary>
    private float CurvatureOf(in StructVertex vertex, int neighbor)
    {
        int[] sides = Array.FindAll(vertex.Faces, face => Triangles[face].Indices.Contains(neighbor));
        if (vertex.IsBorder && (BorderCurvature > 1f || sides.Length > 1))
        {
            return MathF.Max(BorderCurvature, 1f);
        }
        float curvature = FLAT;
        foreach (int face in UseCurvature ? vertex.Faces : [])
        {
            float least = 1f;
            foreach (int side in sides)
            {
                least = MathF.Min(least, (1f - Vector3.Dot(Triangles[face].Normal, Triangles[side].Normal)) * 0.5f);
            }
            curvature = MathF.Max(curvature, least);
        }
        return curvature;
    }
}
