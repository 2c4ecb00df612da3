using System.Numerics;

namespace GameLogic.MeshTools;

/// <summary>A face of a mesh.</summary>
public class Triangle
{
    /// <summary>The ids of its three vertices.</summary>
    public int[] _indices = [];

    public Vector3 _normal;

    /// <summary>Its place among the triangles of all parts of the mesh, one part after the other.</summary>
    public int _index;
}

/// <summary>The triangles of one part of a mesh.</summary>
public class TriangleList(int capacity)
{
    public List<Triangle> ListTriangles { get; } = new(capacity);
}
