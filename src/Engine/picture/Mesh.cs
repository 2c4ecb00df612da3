using System.Numerics;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>A corner of a mesh as the graphics card reads it.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct MeshVertex(Vector3 position, Vector3 normal, uint color, Vector2 uv = default, byte joint = 0, byte glow = 0)
{
    public Vector3 Position = position;
    public Vector3 Normal = normal;

    /// <summary>See <see cref="Color.Packed"/>; the alpha byte holds how open the corner is to the sky (ambient occlusion).</summary>
    public uint Color = color;

    /// <summary>0..1 from the texture's upper left corner.</summary>
    public Vector2 Uv = uv;

    /// <summary>Which matrix of a figure's pose moves this corner.</summary>
    public byte Joint = joint;

    /// <summary>How much of the colour shines by itself.</summary>
    public byte Glow = glow;
    private readonly ushort _pad;
}

/// <summary>A body made of triangles. Front faces go clockwise, seen in this left-handed world.</summary>
public sealed class Mesh(MeshVertex[] vertices, ushort[] indices) : EngineObject
{
    /// <summary>A square of size 1 that stands upright around the origin and is seen from both sides.</summary>
    public static Mesh Sheet { get; } = new(
        [
            new MeshVertex(new Vector3(-0.5f, -0.5f, 0f), -Vector3.UnitZ, uint.MaxValue, new Vector2(0f, 1f)),
            new MeshVertex(new Vector3(-0.5f, 0.5f, 0f), -Vector3.UnitZ, uint.MaxValue, new Vector2(0f, 0f)),
            new MeshVertex(new Vector3(0.5f, 0.5f, 0f), -Vector3.UnitZ, uint.MaxValue, new Vector2(1f, 0f)),
            new MeshVertex(new Vector3(0.5f, -0.5f, 0f), -Vector3.UnitZ, uint.MaxValue, new Vector2(1f, 1f)),
        ],
        [0, 1, 2, 0, 2, 3]) { IsFlat = true };

    private const int SheetColumns = 32;

    private static readonly Dictionary<float, Mesh> s_bentSheets = new() { [0f] = Sheet };

    /// <summary>A sheet of height 1 that stands on the origin, bent to a part of a tube of width 1: so many degrees of it, its middle in front. Not bent it is <see cref="Sheet"/>.</summary>
    public static Mesh BentSheet(float degrees)
    {
        if (!s_bentSheets.TryGetValue(degrees, out Mesh? sheet))
        {
            s_bentSheets[degrees] = sheet = Bend(degrees * Maths.DegToRad);
        }
        return sheet;
    }

    public MeshVertex[] Vertices { get; } = vertices;

    public ushort[] Indices { get; } = indices;

    public Bounds Bounds { get; } = Measure(vertices);

    /// <summary>The same body of fewer triangles, for where it is seen small; null when there is none. A figure has one for still smaller after it, and then one that is no more than an outline, for the shadow.</summary>
    public Mesh? Coarse
    {
        get;
        init
        {
            field = value;
            if (value != null)
            {
                value.IsCoarse = true;
            }
        }
    }

    /// <summary>Whether this is the coarse mesh of another one.</summary>
    internal bool IsCoarse { get; private set; }

    /// <summary>Whether the mesh is a sheet that is seen from both sides.</summary>
    public bool IsFlat { get; init; }

    /// <summary>Counts the changes of <see cref="Vertices"/>; whoever draws the mesh copies them again when this has moved.</summary>
    public int Version { get; private set; }

    /// <summary>Says that vertices were changed in place. The bounds stay as they were.</summary>
    public void Changed() => Version++;

    private static Mesh Bend(float angle)
    {
        List<MeshVertex> vertices = [];
        List<ushort> indices = [];
        for (int i = 0; i <= SheetColumns; i++)
        {
            float along = i / (float)SheetColumns;
            (float sin, float cos) = MathF.SinCos((along - 0.5f) * angle);
            foreach (float height in (ReadOnlySpan<float>)[0f, 1f])
            {
                vertices.Add(new MeshVertex(new Vector3(sin / 2f, height, cos / 2f), new Vector3(sin, 0f, cos), uint.MaxValue, new Vector2(along, 1f - height)));
            }
            if (i > 0)
            {
                int corner = i * 2;
                indices.AddRange([(ushort)(corner - 2), (ushort)(corner - 1), (ushort)(corner + 1), (ushort)(corner - 2), (ushort)(corner + 1), (ushort)corner]);
            }
        }
        return new Mesh([.. vertices], [.. indices]) { IsFlat = true };
    }

    private static Bounds Measure(MeshVertex[] vertices)
    {
        if (vertices.Length == 0)
        {
            return default;
        }
        Vector3 min = vertices[0].Position, max = min;
        foreach (ref readonly MeshVertex vertex in vertices.AsSpan())
        {
            min = Vector3.Min(min, vertex.Position);
            max = Vector3.Max(max, vertex.Position);
        }
        return Bounds.FromMinMax(min, max);
    }
}
