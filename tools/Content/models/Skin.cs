using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>Makes one mesh of the parts of a body.</summary>
internal sealed class Skin
{
    // Cut edges are a little lighter, as if worn.
    private const float EdgeLight = 1.22f;

    // The picture of a material's grain covers a whole floor square, and a little more.
    private const float GrainSize = 6.2f;

    private readonly List<MeshVertex> _vertices = [];
    private readonly List<ushort> _indices = [];
    private readonly Dictionary<MeshVertex, ushort> _known = [];

    // With fewer sides round things have sharper corners. They must look round all the same.
    private const float CoarseCrease = 28f;

    /// <param name="numberOf">The number of each joint in the finished body.</param>
    /// <param name="isCoarse">Whether it is the mesh for bodies that are seen small.</param>
    public static Mesh Cover(IEnumerable<Part> parts, Func<Joint, int> numberOf, bool isCoarse)
    {
        Skin skin = new();
        foreach (Part part in parts)
        {
            skin.Add(isCoarse ? part.Coarse : part.Solid, isCoarse ? part.Finish with { Crease = part.Finish.Crease + CoarseCrease } : part.Finish, part.Joint, (byte)numberOf(part.Joint));
        }
        return new Mesh([.. skin._vertices], [.. skin._indices]);
    }

    private void Add(Solid solid, Finish finish, Joint joint, byte number)
    {
        // Where a shape narrows to nothing, its end is no face.
        solid.Faces.RemoveAll(face => solid.Across(face.Corners).Length() < 1e-7f);
        Vector3[] across = [.. solid.Faces.Select(face => solid.Across(face.Corners))];
        Vector3[] straight = [.. across.Select(Vector3.Normalize)];
        List<int>[] around = [.. solid.Points.Select(static _ => new List<int>())];
        for (int face = 0; face < across.Length; face++)
        {
            foreach (int corner in solid.Faces[face].Corners)
            {
                around[corner].Add(face);
            }
        }
        float low = solid.Points.Min(static point => point.Y), height = MathF.Max(solid.Points.Max(static point => point.Y) - low, 1e-4f);
        float sharp = MathF.Cos(finish.Crease * Maths.DegToRad);
        for (int face = 0; face < across.Length; face++)
        {
            int[] corners = solid.Faces[face].Corners;
            ushort[] numbers = [.. corners.Select(corner =>
            {
                // Large faces win, so that they look flat and only the edges between them round.
                Vector3 normal = Vector3.Zero;
                foreach (int other in around[corner])
                {
                    normal += Vector3.Dot(straight[face], straight[other]) >= sharp ? across[other] : Vector3.Zero;
                }
                Vector3 point = solid.Points[corner];
                Color color = Color.Lerp(finish.Lower, finish.Upper, (point.Y - low) / height);
                float light = solid.Faces[face].IsEdge ? EdgeLight : 1f;
                return Number(new MeshVertex(
                    joint.Place + point, Vector3.Normalize(normal), (color * new Color(light, light, light)).Packed,
                    Grain(point, straight[face]), number, (byte)(finish.Glow * 255f)));
            })];
            for (int i = 2; i < numbers.Length; i++)
            {
                _indices.AddRange([numbers[0], numbers[i - 1], numbers[i]]);
            }
        }
    }

    /// <summary>Where the material's grain lies on a corner: straight on the side that the face looks to.</summary>
    private static Vector2 Grain(Vector3 point, Vector3 across)
    {
        Vector3 size = Vector3.Abs(across);
        Vector2 at = size.Y >= size.X && size.Y >= size.Z ? new Vector2(point.X, point.Z)
            : size.X >= size.Z ? new Vector2(point.Z, point.Y)
            : new Vector2(point.X, point.Y);
        return at / GrainSize + new Vector2(0.5f);
    }

    private ushort Number(in MeshVertex vertex)
    {
        if (!_known.TryGetValue(vertex, out ushort number))
        {
            _known[vertex] = number = checked((ushort)_vertices.Count);
            _vertices.Add(vertex);
        }
        return number;
    }
}
