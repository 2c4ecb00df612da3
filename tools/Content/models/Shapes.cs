using System.Numerics;

namespace Velmora.Content.Models;

/// <summary>The shapes that parts of a body can have, by the names of their elements.</summary>
internal static class Shapes
{
    private static readonly Dictionary<string, Func<Node, bool, Solid>> s_shapes = new()
    {
        ["Box"] = Box,
        ["Cylinder"] = Cylinder,
        ["Cone"] = Cone,
        ["Sphere"] = Sphere,
        ["Lathe"] = Turned,
        ["Plate"] = Plate,
        ["Tube"] = Tube,
    };

    public static bool Has(string name) => s_shapes.ContainsKey(name);

    /// <summary>The shape around its own middle. Every shape can get narrower toward its upper end and lean.</summary>
    /// <param name="isCoarse">Whether it is seen from afar: a third of the triangles, the same outline.</param>
    public static Solid Make(Node node, bool isCoarse)
    {
        Solid solid = s_shapes[node.Name](node, isCoarse);
        solid.Shape(node.Read("taper", Vector2.One), node.Read("lean", Vector2.Zero));
        return solid;
    }

    /// <summary>A box whose edges are cut, or rounded in several steps.</summary>
    private static Solid Box(Node node, bool isCoarse)
    {
        Vector3 half = node.Read("size", Vector3.One) / 2f;
        float bevel = MathF.Min(node.Read("bevel", 0.03f), MathF.Min(half.X, MathF.Min(half.Y, half.Z)) * 0.999f);
        int steps = bevel > 0f ? node.Read("round", 1) : 0;
        if (isCoarse)
        {
            steps = bevel > 0.45f * MathF.Min(half.X, MathF.Min(half.Y, half.Z)) ? Math.Min(steps, 1) : 0;
            bevel = steps > 0 ? bevel : 0f;
        }
        Solid solid = new();
        // A corner is a piece of a ball. It has a point for every way to share the steps among the three axes.
        Dictionary<(int, int, int, int), int> points = [];
        for (int corner = 0; corner < 8; corner++)
        {
            Vector3 side = new((corner & 1) * 2 - 1, (corner & 2) - 1, (corner & 4) / 2 - 1);
            for (int x = 0; x <= steps; x++)
            {
                for (int y = 0; y <= steps - x; y++)
                {
                    Vector3 way = steps == 0 ? Vector3.Zero : Vector3.Normalize(new Vector3(x, y, steps - x - y));
                    points[(corner, x, y, steps - x - y)] = solid.Add(side * (half - new Vector3(bevel) + way * bevel));
                }
            }
            for (int x = 0; x < steps; x++)
            {
                for (int y = 0; y < steps - x; y++)
                {
                    int z = steps - x - y - 1;
                    solid.Add(side, steps == 1, points[(corner, x + 1, y, z)], points[(corner, x, y + 1, z)], points[(corner, x, y, z + 1)]);
                    if (z > 0)
                    {
                        solid.Add(side, false, points[(corner, x + 1, y, z)], points[(corner, x + 1, y + 1, z - 1)], points[(corner, x, y + 1, z)]);
                    }
                }
            }
        }
        for (int axis = 0; axis < 3; axis++)
        {
            (int u, int v) = ((axis + 1) % 3, (axis + 2) % 3);
            foreach (int side in (ReadOnlySpan<int>)[0, 1 << axis])
            {
                solid.Add(Way((axis, side)), false, At(side, axis, u, 0), At(side | 1 << u, axis, u, 0), At(side | 1 << u | 1 << v, axis, u, 0), At(side | 1 << v, axis, u, 0));
            }
            // The edges along this axis lead from one of the others to the other one.
            foreach (int edge in (ReadOnlySpan<int>)[0, 1 << u, 1 << v, 1 << u | 1 << v])
            {
                for (int step = 0; step < steps; step++)
                {
                    int far = edge | 1 << axis;
                    solid.Add(Way((u, edge), (v, edge)), steps == 1, At(edge, u, v, step), At(far, u, v, step), At(far, u, v, step + 1), At(edge, u, v, step + 1));
                }
            }
        }
        return solid;

        // The corner's point on its way from one axis to another.
        int At(int corner, int from, int to, int step)
        {
            Span<int> share = stackalloc int[3];
            (share[from], share[to]) = (steps - step, step);
            return points[(corner, share[0], share[1], share[2])];
        }

        static Vector3 Way(params ReadOnlySpan<(int Axis, int Side)> sides)
        {
            Vector3 way = default;
            foreach ((int axis, int side) in sides)
            {
                way[axis] = (side >> axis & 1) * 2 - 1;
            }
            return way;
        }
    }

    private static Solid Cylinder(Node node, bool isCoarse)
    {
        Vector3 size = node.Read("size", Vector3.One);
        float bevel = MathF.Min(node.Read("bevel", 0.03f), MathF.Min(size.X, size.Y) / 2f), radius = size.X / 2f, half = size.Y / 2f;
        bevel = isCoarse && bevel < 0.15f * MathF.Min(size.X, size.Y) ? 0f : bevel;
        Vector2[] outline = bevel > 0f
            ? [new(radius - bevel, -half), new(radius, bevel - half), new(radius, half - bevel), new(radius - bevel, half)]
            : [new(radius, -half), new(radius, half)];
        return Lathe.Turn(outline, Sides(node, 10, isCoarse), size.Z / size.X, node.Read("square", 0f), bevel);
    }

    private static Solid Cone(Node node, bool isCoarse)
    {
        Vector3 size = node.Read("size", Vector3.One);
        return Lathe.Turn([new(size.X / 2f, -size.Y / 2f), new(0f, size.Y / 2f)], Sides(node, 8, isCoarse), size.Z / size.X);
    }

    private static Solid Sphere(Node node, bool isCoarse)
    {
        Vector3 size = node.Read("size", Vector3.One);
        int sides = Sides(node, 10, isCoarse), rows = (sides + 1) / 2;
        IEnumerable<Vector2> outline = Enumerable.Range(0, rows + 1).Select(row =>
        {
            (float sin, float cos) = MathF.SinCos(MathF.PI * row / rows);
            return new Vector2(row % rows == 0 ? 0f : sin * size.X / 2f, -cos * size.Y / 2f);
        });
        return Lathe.Turn([.. outline], sides, size.Z / size.X, node.Read("square", 0f));
    }

    /// <summary>An outline of distances from the upright axis and heights, turned about it.</summary>
    private static Solid Turned(Node node, bool isCoarse) =>
        Lathe.Turn(Outline(node, isClosed: false, isCoarse), Sides(node, 12, isCoarse), node.Read("flat", 1f), node.Read("square", 0f));

    /// <summary>A board cut out along an outline, standing upright with its face forward.</summary>
    private static Solid Plate(Node node, bool isCoarse) =>
        Extrusion.Make(Outline(node, isClosed: true, isCoarse), node.Read("depth", 0.1f), Bevel(node.Read("bevel", new Vector2(0.02f)), isCoarse));

    /// <summary>A tube along a path, as wide at each point as it says there: horns, tails, ropes.</summary>
    private static Solid Tube(Node node, bool isCoarse)
    {
        Vector3[] path = node.ReadAll<Vector3>("path");
        float[] widths = node.ReadAll<float>("width");
        if (path.Length < 2 || widths.Length == 0)
        {
            node.Report("A tube needs a path of two points or more, and a width.");
            (path, widths) = ([Vector3.Zero, Vector3.UnitY], [1f]);
        }
        return Sweep.Make(path, widths, Fewer(node.Read("smooth", 1), isCoarse), Sides(node, 6, isCoarse), node.Read("flat", 1f));
    }

    private static Vector2[] Outline(Node node, bool isClosed, bool isCoarse)
    {
        Vector2[] points = node.ReadAll<Vector2>("outline");
        if (points.Length < (isClosed ? 3 : 2))
        {
            node.Report("It needs an outline of more points.");
            return isClosed ? [Vector2.Zero, Vector2.UnitX, Vector2.UnitY] : [Vector2.UnitX, Vector2.One];
        }
        return Curves.Smooth(points, Fewer(node.Read("smooth", 1), isCoarse), isClosed);
    }

    private static int Sides(Node node, int usual, bool isCoarse)
    {
        int sides = node.Read("sides", usual);
        // With fewer corners a cross-section between round and square is neither.
        return isCoarse ? Math.Min(sides, Math.Max(node.Read("square", 0f) > 0f ? 8 : 6, sides / 2)) : sides;
    }

    private static int Fewer(int count, bool isCoarse) => isCoarse ? (count + 1) / 2 : count;

    // The edge of a blade is its shape.
    private static Vector2 Bevel(Vector2 bevel, bool isCoarse) => isCoarse && bevel.X < 0.05f ? Vector2.Zero : bevel;
}
