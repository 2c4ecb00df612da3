using System.Numerics;
using Velmora.Engine;

namespace Velmora.Gallery;

/// <summary>Builds the simple bodies of these sheets out of boxes with rounded edges.</summary>
internal sealed class Body
{
    private const int Rays = 48;
    private const float Reach = 1.2f;
    private const float TextureSize = 5f;

    private readonly List<MeshVertex> _vertices = [];
    private readonly List<ushort> _indices = [];

    /// <param name="center">The middle of the box.</param>
    /// <param name="size">Its full size.</param>
    /// <param name="color">Like "#C79A4B".</param>
    /// <param name="bevel">How far the edges are rounded.</param>
    /// <param name="top">The size of the upper end, compared with the lower one.</param>
    /// <param name="joint">The joint that moves it.</param>
    /// <param name="glow">How much it shines by itself.</param>
    /// <param name="turn">Degrees.</param>
    public Body Box(Vector3 center, Vector3 size, string color, float bevel = 0.05f, float top = 1f, int joint = 0, float glow = 0f, Vector3 turn = default)
    {
        int first = _vertices.Count;
        uint packed = Color.Hex(color).Packed;
        Quaternion rotation = Maths.Euler(turn);
        // Each corner has one vertex for each of its three faces; the bevels between them blend the normals.
        for (int corner = 0; corner < 8; corner++)
        {
            Vector3 side = new((corner & 1) * 2 - 1, (corner >> 1 & 1) * 2 - 1, (corner >> 2) * 2 - 1);
            for (int axis = 0; axis < 3; axis++)
            {
                Vector3 normal = Vector3.Zero;
                normal[axis] = side[axis];
                Vector3 place = side * (size / 2f - new Vector3(bevel)) + normal * bevel;
                if (side.Y > 0f)
                {
                    place *= new Vector3(top, 1f, top);
                }
                place = center + Vector3.Transform(place, rotation);
                // Laid on from above, and bent down along the sides.
                Vector2 uv = new Vector2(place.X + place.Y * 0.7f, place.Z + place.Y * 1.3f) / TextureSize;
                _vertices.Add(new MeshVertex(place, Vector3.Transform(normal, rotation), packed, uv, (byte)joint, (byte)(glow * 255f)));
            }
        }
        for (int axis = 0; axis < 3; axis++)
        {
            int u = 1 << (axis + 1) % 3, v = 1 << (axis + 2) % 3, w = 1 << axis;
            foreach (int side in (ReadOnlySpan<int>)[0, w])
            {
                Quad(At(side, axis), At(side | u, axis), At(side | u | v, axis), At(side | v, axis));
            }
            // The edges along this axis join the faces of the two others.
            foreach (int edge in (ReadOnlySpan<int>)[0, u, v, u | v])
            {
                Quad(At(edge, (axis + 1) % 3), At(edge | w, (axis + 1) % 3), At(edge | w, (axis + 2) % 3), At(edge, (axis + 2) % 3));
            }
        }
        for (int corner = 0; corner < 8; corner++)
        {
            Triangle(At(corner, 0), At(corner, 1), At(corner, 2));
        }
        return this;

        int At(int corner, int axis) => first + corner * 3 + axis;
    }

    /// <param name="floor">Whether it stands on a floor that darkens it from below.</param>
    public Mesh Build(bool floor = true)
    {
        MeshVertex[] vertices = [.. _vertices];
        for (int i = 0; i < vertices.Length; i++)
        {
            vertices[i].Color = vertices[i].Color & 0xFFFFFF | (uint)(Openness(_vertices[i], floor) * 255f) << 24;
        }
        return new Mesh(vertices, [.. _indices]);
    }

    private void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    private void Triangle(int a, int b, int c)
    {
        Vector3 normal = Vector3.Cross(_vertices[b].Position - _vertices[a].Position, _vertices[c].Position - _vertices[a].Position);
        bool isFront = Vector3.Dot(normal, _vertices[a].Normal + _vertices[b].Normal + _vertices[c].Normal) > 0f;
        _indices.AddRange(isFront ? [(ushort)a, (ushort)b, (ushort)c] : [(ushort)a, (ushort)c, (ushort)b]);
    }

    /// <summary>The share of the directions away from a corner in which nothing is near.</summary>
    private float Openness(in MeshVertex vertex, bool floor)
    {
        Random random = new(7);
        Vector3 from = vertex.Position + vertex.Normal * 0.02f;
        float open = 0f;
        for (int i = 0; i < Rays; i++)
        {
            Vector3 way = Vector3.Normalize(new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) * 2f - Vector3.One) + vertex.Normal * 1.02f;
            way = Vector3.Normalize(way);
            float hit = floor && way.Y < 0f ? MathF.Min(-from.Y / way.Y, Reach) : Reach;
            for (int t = 0; t < _indices.Count; t += 3)
            {
                hit = MathF.Min(hit, Distance(from, way, _vertices[_indices[t]].Position, _vertices[_indices[t + 1]].Position, _vertices[_indices[t + 2]].Position));
            }
            open += MathF.Max(hit, 0f) / Reach;
        }
        return open / Rays;
    }

    private static float Distance(Vector3 from, Vector3 way, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 ab = b - a, ac = c - a, side = Vector3.Cross(way, ac);
        float area = Vector3.Dot(ab, side);
        if (MathF.Abs(area) < 1e-7f)
        {
            return Reach;
        }
        Vector3 toFrom = from - a, up = Vector3.Cross(toFrom, ab);
        float u = Vector3.Dot(toFrom, side) / area, v = Vector3.Dot(way, up) / area, distance = Vector3.Dot(ac, up) / area;
        return u < 0f || v < 0f || u + v > 1f || distance < 0f ? Reach : distance;
    }
}
