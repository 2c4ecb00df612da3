using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Velmora.Engine;

/// <summary>Where some bodies that stand still are seen, to tell whether a picture of them can be used once more.</summary>
internal sealed class StillView
{
    private readonly List<Spot> _spots = [];

    private record struct Look(Mesh Mesh, int MeshVersion, Material Material, int MaterialVersion, Color Tint, Color Flash);

    /// <summary>The middle and a corner of one body in pixels. In a list they stand in an order that does not depend on who is drawn first.</summary>
    private record struct Spot(int Hash, Vector2 Middle, Vector2 Corner, Look Look) : IComparable<Spot>
    {
        public readonly int CompareTo(Spot other) => Hash != other.Hash ? Hash.CompareTo(other.Hash)
            : Middle.X != other.Middle.X ? Middle.X.CompareTo(other.Middle.X) : Middle.Y.CompareTo(other.Middle.Y);
    }

    /// <summary>Looks at the still ones among these bodies.</summary>
    /// <param name="list">Where their places stand.</param>
    /// <param name="draws">The bodies of a view.</param>
    /// <param name="worldToClip">From where they are seen.</param>
    /// <param name="size">The picture's size in pixels.</param>
    /// <param name="onlyCasters">Whether those without a shadow are left out.</param>
    public void Take(DrawList list, List<MeshDraw> draws, in Matrix4x4 worldToClip, Vector2 size, bool onlyCasters)
    {
        _spots.Clear();
        Span<MeshInstance> instances = CollectionsMarshal.AsSpan(list.Instances);
        foreach (ref readonly MeshDraw draw in CollectionsMarshal.AsSpan(draws))
        {
            if (!draw.IsStill || (onlyCasters && !draw.CastsShadow))
            {
                continue;
            }
            int hash = RuntimeHelpers.GetHashCode(draw.Mesh) * 31 ^ RuntimeHelpers.GetHashCode(draw.Material);
            Bounds bounds = draw.Mesh.Bounds;
            foreach (ref readonly MeshInstance one in instances.Slice(draw.FirstInstance, draw.InstanceCount))
            {
                Matrix4x4 toClip = one.World * worldToClip;
                _spots.Add(new Spot(hash, Seen(bounds.Center, toClip, size), Seen(bounds.Max, toClip, size), new Look(draw.Mesh, draw.Mesh.Version, draw.Material, draw.Material.Version, one.Tint, one.Flash)));
            }
        }
        _spots.Sort();
    }

    /// <summary>How many pixels the body that moved most is away from where another look at them has seen it; infinitely many when they are not the same.</summary>
    public float ShiftFrom(StillView other)
    {
        ReadOnlySpan<Spot> now = CollectionsMarshal.AsSpan(_spots), before = CollectionsMarshal.AsSpan(other._spots);
        if (now.Length != before.Length)
        {
            return float.PositiveInfinity;
        }
        float most = 0f;
        for (int i = 0; i < now.Length; i++)
        {
            if (now[i].Look != before[i].Look)
            {
                return float.PositiveInfinity;
            }
            most = MathF.Max(most, MathF.Max(Vector2.DistanceSquared(now[i].Middle, before[i].Middle), Vector2.DistanceSquared(now[i].Corner, before[i].Corner)));
        }
        return MathF.Sqrt(most);
    }

    private static Vector2 Seen(Vector3 place, in Matrix4x4 toClip, Vector2 size)
    {
        Vector4 seen = Vector4.Transform(place, toClip);
        // What lies beside the camera is seen nowhere, but its own movement still counts.
        Vector2 at = new Vector2(seen.X, seen.Y) / MathF.Max(MathF.Abs(seen.W), 0.5f);
        // Beyond the picture's edge, at 1, the view stretches more and more: there a corner moves faster than all that is seen of its body.
        float edge = MathF.Max(MathF.Max(MathF.Abs(at.X), MathF.Abs(at.Y)), 1f);
        return at * ((1f + MathF.Log(edge)) / edge) * size / 2f;
    }
}
