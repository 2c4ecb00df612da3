using System.Numerics;
using Velmora.Engine;

namespace Velmora.Content.Models;

/// <summary>
/// The mesh for the shadow of a figure, which shows no more than an outline: one block with few corners in place of all parts
/// that nearly fill it. It is turned inside out, so that the body inside does not stand in the shade of its own block.
/// </summary>
internal static class Outline
{
    // How much more room a block may take than the parts in it: as a share, and in cubic units.
    private const float Spare = 0.3f, SmallSpare = 0.002f;

    // In units; a pixel of the shadow picture is as large.
    private const float Smallest = 0.05f;

    private static readonly Vector3[] s_ways = [.. Enumerable.Range(0, 27).Where(static i => i != 13)
        .Select(static i => Vector3.Normalize(new Vector3(i % 3 - 1, i / 3 % 3 - 1, i / 9 - 1)))];

    private sealed record Block(Vector3[] Points, int[] Corners, float Volume);

    public static Mesh Make(IReadOnlyList<Part> parts, Func<Joint, int> numberOf)
    {
        List<MeshVertex> vertices = [];
        List<ushort> indices = [];
        foreach (IGrouping<Joint, Part> group in parts.GroupBy(static part => part.Joint))
        {
            List<Block> blocks = [.. group.Select(static part => Wrap(part.Coarse.Points)).Where(static block => Size(block.Points) > Smallest)];
            while (Join(blocks))
            {
            }
            foreach (Block block in blocks)
            {
                int first = vertices.Count;
                vertices.AddRange(block.Points.Select(point => new MeshVertex(group.Key.Place + point, Vector3.UnitY, uint.MaxValue, joint: (byte)numberOf(group.Key))));
                indices.AddRange(block.Corners.Select(corner => (ushort)(first + corner)));
            }
        }
        return new Mesh([.. vertices], [.. indices]);
    }

    /// <summary>Puts two blocks together that fill the one around them. False when there are none.</summary>
    private static bool Join(List<Block> blocks)
    {
        for (int i = 0; i < blocks.Count; i++)
        {
            for (int j = i + 1; j < blocks.Count; j++)
            {
                float parts = blocks[i].Volume + blocks[j].Volume;
                Block both = Wrap([.. blocks[i].Points, .. blocks[j].Points]);
                if (both.Volume <= parts * (1f + Spare) + SmallSpare)
                {
                    blocks[i] = both;
                    blocks.RemoveAt(j);
                    return true;
                }
            }
        }
        return false;
    }

    /// <summary>The convex hull of the points that reach farthest to each side.</summary>
    private static Block Wrap(IReadOnlyList<Vector3> points)
    {
        Vector3[] corners = [.. s_ways.Select(way => points.MaxBy(point => Vector3.Dot(point, way))).Distinct()];
        // Four corners in one plane would give overlapping triangles.
        Vector3[] moved = [.. corners.Select(static (corner, i) => corner + new Vector3(i * 7 % 11, i * 5 % 13, i * 3 % 7) * 1e-4f)];
        List<int> sides = [];
        float volume = 0f;
        for (int a = 0; a < moved.Length; a++)
        {
            for (int b = a + 1; b < moved.Length; b++)
            {
                for (int c = b + 1; c < moved.Length; c++)
                {
                    Vector3 across = Vector3.Cross(moved[b] - moved[a], moved[c] - moved[a]);
                    (int before, int behind) = (0, 0);
                    for (int i = 0; i < moved.Length && (before == 0 || behind == 0); i++)
                    {
                        float side = i == a || i == b || i == c ? 0f : Vector3.Dot(across, moved[i] - moved[a]);
                        before += side > 0f ? 1 : 0;
                        behind += side < 0f ? 1 : 0;
                    }
                    if (before == 0 || behind == 0)
                    {
                        // Faces look inward.
                        sides.AddRange(before == 0 ? [a, c, b] : [a, b, c]);
                        volume += MathF.Abs(Vector3.Dot(across, moved[a] - moved[0])) / 6f;
                    }
                }
            }
        }
        return new Block(corners, [.. sides], volume);
    }

    private static float Size(Vector3[] points) => (points.Aggregate(Vector3.Max) - points.Aggregate(Vector3.Min)).Length();
}
