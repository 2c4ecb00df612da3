using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>Bakes into the alpha of each vertex colour how much ambient light reaches it.</summary>
internal static class AmbientOcclusion
{
    private const int Rays = 96;

    // What is farther away than this, in units, takes no light.
    private const float Reach = 0.9f;

    // Corners inside another part are not seen, but what is between them and the next ones is.
    private const float Buried = 0.45f;

    // Less than 1 keeps corners from turning black.
    private const float Softness = 0.75f;

    // In nooks the light that comes has touched other parts of the body, and is warm.
    private static readonly Color s_shade = new(1f, 0.86f, 0.74f);

    private static readonly Vector3[] s_ways = [.. Enumerable.Range(0, Rays).Select(static i =>
    {
        // A Fibonacci sphere, whose points are spread evenly.
        float y = 1f - (2f * i + 1f) / Rays, radius = MathF.Sqrt(1f - y * y), angle = i * MathF.PI * (3f - MathF.Sqrt(5f));
        return new Vector3(MathF.Cos(angle) * radius, y, MathF.Sin(angle) * radius);
    })];

    /// <param name="places">Where the corners of the mesh are when the body stands.</param>
    /// <param name="hasFloor">Whether it stands on a floor, which darkens it from below.</param>
    public static void Measure(Mesh mesh, Vector3[] places, Vector3[] normals, float scale, bool hasFloor)
    {
        Triangles triangles = new(places, mesh.Indices);
        System.Threading.Tasks.Parallel.For(0, places.Length, i =>
        {
            float open = At(triangles, places[i], normals[i], Reach * scale, hasFloor);
            ref uint color = ref mesh.Vertices[i].Color;
            Color own = new((color & 0xFF) / 255f, (color >> 8 & 0xFF) / 255f, (color >> 16 & 0xFF) / 255f, MathF.Pow(open, Softness));
            color = (own * Color.Lerp(s_shade, Color.White, open)).Packed;
        });
    }

    private static float At(Triangles triangles, Vector3 place, Vector3 normal, float reach, bool hasFloor)
    {
        Vector3 from = place + normal * (0.01f * reach);
        float open = 0f, count = 0f;
        foreach (Vector3 spread in s_ways)
        {
            // Weighted by the cosine: the steeper, the more rays.
            Vector3 way = Vector3.Normalize(spread + normal * 1.001f);
            float distance = triangles.Meet(from, way, reach, out bool isFront);
            if (hasFloor && way.Y < 0f && -from.Y / way.Y < distance)
            {
                (distance, isFront) = (MathF.Max(-from.Y / way.Y, 0f), true);
            }
            if (isFront)
            {
                open += distance / reach;
                count++;
            }
        }
        return count < Rays * 0.4f ? Buried : open / count;
    }
}
