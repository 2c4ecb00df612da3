using System.Numerics;

namespace GameLogic.MeshTools;

/// <summary>A corner of a mesh with all that meets there.</summary>
public class Vertex
{
    /// <summary>In the mesh's own space.</summary>
    public Vector3 _position;

    public Vector3 _positionWorld;

    /// <summary>Its place in the list of vertices.</summary>
    public int _id;

    public List<Vertex> _listNeighbors = [];

    public List<Triangle> _listFaces = [];

    // For whoever simplifies the mesh; nothing here reads them.
    public Vector2 _uv;
    public Vector3 _normal;

    public int HeapIndex { get; set; }

    public float ObjDist { get; set; }

    public Vertex? CollapseVertex { get; set; }

    /// <summary>Whether the surface ends here: an edge to a neighbour belongs to one face only.</summary>
    public bool IsBorder() => _listNeighbors.Exists(neighbor => _listFaces.Count(face => face._indices.Contains(neighbor._id)) == 1);
}
