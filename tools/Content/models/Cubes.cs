using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>Cuts a body into the cubes into which it bursts.</summary>
internal static class Cubes
{
    private const int MostGroups = 10, MostCubes = 100;

    // Points on each side of a triangle: enough to meet every cube that it goes through.
    private const int Samples = 8;

    /// <param name="places">Where the corners of the mesh are when the body stands.</param>
    /// <param name="size">The edge of a cube.</param>
    public static CubeGroup[] Cut(Mesh mesh, Vector3[] places, float size, Palette palette)
    {
        // How much of which colour lies in each cube. None lies across the middle, so that both sides burst alike.
        Dictionary<Vector3, Dictionary<int, float>> cubes = [];
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            (int a, int b, int c) = (mesh.Indices[i], mesh.Indices[i + 1], mesh.Indices[i + 2]);
            float area = Vector3.Cross(places[b] - places[a], places[c] - places[a]).Length();
            int color = palette.Nearest(mesh.Vertices[a].Color);
            for (int u = 0; u <= Samples; u++)
            {
                for (int v = 0; v <= Samples - u; v++)
                {
                    Vector3 at = (places[a] * (Samples - u - v) + places[b] * u + places[c] * v) / (Samples * size);
                    Vector3 cube = new(MathF.Floor(at.X), MathF.Floor(at.Y), MathF.Floor(at.Z));
                    Dictionary<int, float> share = cubes.TryGetValue(cube, out var known) ? known : cubes[cube] = [];
                    share[color] = share.GetValueOrDefault(color) + area;
                }
            }
        }
        (Vector3 Cube, int Color)[] kept =
        [
            .. cubes.OrderByDescending(static cube => cube.Value.Values.Sum()).Take(MostCubes)
                .Select(static cube => (cube.Key, cube.Value.MaxBy(static share => share.Value).Key)),
        ];
        return
        [
            .. kept.GroupBy(static cube => cube.Color).OrderByDescending(static group => group.Count()).Take(MostGroups)
                .Select(group => new CubeGroup(palette.CubeUv(group.Key), [.. group.Select(one => LieDown((one.Cube + new Vector3(0.5f)) * size))])),
        ];
    }

    private static Vector3 LieDown(Vector3 place) => new(place.X, -place.Z, place.Y);
}
