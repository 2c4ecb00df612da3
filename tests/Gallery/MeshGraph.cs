using System.Numerics;
using GameLogic.MeshTools;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>A mesh as the mesh tools want it: corners at one place, of which a mesh has one for each side of an edge, are one vertex.</summary>
internal sealed class MeshGraph
{
    public MeshGraph(Mesh mesh)
    {
        Faces = new TriangleList(mesh.Indices.Length / 3);
        Dictionary<Vector3, int> places = [];
        VertexOf = Array.ConvertAll(mesh.Vertices, corner =>
        {
            if (places.TryAdd(corner.Position, Vertices.Count))
            {
                Vertices.Add(new Vertex { _id = Vertices.Count, _position = corner.Position, _positionWorld = corner.Position });
            }
            return places[corner.Position];
        });
        foreach (ushort[] corners in mesh.Indices.Chunk(3))
        {
            Add(Array.ConvertAll(corners, corner => VertexOf[corner]));
        }
    }

    public List<Vertex> Vertices { get; } = [];

    public TriangleList Faces { get; }

    /// <summary>For each corner of the mesh, the number of its vertex.</summary>
    public int[] VertexOf { get; }

    /// <summary>What it costs to do without each vertex, lengths compared with the size of the mesh.</summary>
    public float[] TakeCosts(Mesh mesh)
    {
        float[] costs = new float[Vertices.Count];
        CostCompution.Compute(Vertices, [Faces], [], bUseEdgeLength: true, bUseCurvature: true, 1f, mesh.Bounds.Extents.Length() * 2f, costs, new int[Vertices.Count]);
        return costs;
    }

    private void Add(int[] corners)
    {
        Vector3 a = Vertices[corners[0]]._position, b = Vertices[corners[1]]._position, c = Vertices[corners[2]]._position;
        if (corners.Distinct().Count() < 3)
        {
            return;
        }
        Triangle face = new() { _indices = corners, _index = Faces.ListTriangles.Count, _normal = Vector3.Normalize(Vector3.Cross(b - a, c - a)) };
        Faces.ListTriangles.Add(face);
        foreach (int corner in corners)
        {
            Vertex vertex = Vertices[corner];
            vertex._listFaces.Add(face);
            foreach (int other in corners)
            {
                if (other != corner && !vertex._listNeighbors.Contains(Vertices[other]))
                {
                    vertex._listNeighbors.Add(Vertices[other]);
                }
            }
        }
    }
}
