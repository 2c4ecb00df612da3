using System.Numerics;

namespace Velmora.Engine;

/// <summary>Where a ray entered a collider.</summary>
public record struct RayHit(Collider Collider, float Distance, Vector3 Point)
{
    /// <summary>The object that carries the collider.</summary>
    public readonly SceneObject SceneObject => Collider.SceneObject;
}

/// <summary>
/// Questions to the colliders of the world; nothing here moves anything. Answers hold for this very moment, also for
/// objects that were moved a line before. Layers are given as a mask, see <see cref="Layers.Mask"/>.
/// </summary>
public static class Physics
{
    private static readonly List<Collider> s_colliders = [];
    private static readonly List<Collider> s_stale = [];
    private static readonly BoxTable s_boxes = new();

    /// <summary>All colliders that are enabled and active.</summary>
    internal static IReadOnlyList<Collider> Colliders => s_colliders;

    /// <summary>
    /// Finds what a ray enters, nearest first, as far as the buffer reaches, and returns how many those are.
    /// A collider in which the ray begins is not among them.
    /// </summary>
    public static int RayAll(Vector3 origin, Vector3 direction, float length, int layers, Span<RayHit> hits)
    {
        direction = Maths.Normalize(direction);
        if (hits.IsEmpty || direction == Vector3.Zero || !(length > 0f))
        {
            return 0;
        }
        TakePlaces();
        BoxTable.RayLanes lanes = new(origin, direction);
        int count = 0;
        for (int row = 0; row < s_boxes.RowCount; row++)
        {
            for (uint crossed = s_boxes.Crossed(row, lanes, length); crossed != 0; crossed &= crossed - 1)
            {
                Collider collider = s_colliders[row * BoxTable.PerRow + BitOperations.TrailingZeroCount(crossed)];
                if (IsOn(collider, layers) && collider.IsHit(origin, direction, out float distance) && distance <= length)
                {
                    count = Insert(hits, count, new RayHit(collider, distance, origin + direction * distance));
                    // With a full buffer only nearer hits matter.
                    length = count == hits.Length ? hits[count - 1].Distance : length;
                }
            }
        }
        return count;
    }

    /// <summary>Finds the first collider that a ray enters.</summary>
    public static bool Ray(Vector3 origin, Vector3 direction, float length, int layers, out RayHit hit)
    {
        hit = default;
        return RayAll(origin, direction, length, layers, new Span<RayHit>(ref hit)) > 0;
    }

    /// <summary>Finds the first collider on the way from one point to another.</summary>
    public static bool Line(Vector3 from, Vector3 to, int layers, out RayHit hit) =>
        Ray(from, to - from, Vector3.Distance(from, to), layers, out hit);

    /// <summary>Finds colliders that a sphere touches or holds, as far as the buffer reaches, and returns how many those are.</summary>
    public static int Overlap(Vector3 center, float radius, int layers, Span<Collider> found)
    {
        TakePlaces();
        int count = 0;
        for (int row = 0; row < s_boxes.RowCount; row++)
        {
            for (uint touched = s_boxes.Touched(row, center, radius); touched != 0 && count < found.Length; touched &= touched - 1)
            {
                Collider collider = s_colliders[row * BoxTable.PerRow + BitOperations.TrailingZeroCount(touched)];
                if (IsOn(collider, layers) && collider.Touches(center, radius))
                {
                    found[count++] = collider;
                }
            }
        }
        return count;
    }

    internal static void Add(Collider collider)
    {
        collider.Slot = s_colliders.Count;
        s_colliders.Add(collider);
        collider.IsStale = false;
        Refresh(collider);
    }

    internal static void Remove(Collider collider)
    {
        // The last one takes the free place.
        Collider last = s_colliders[^1];
        s_colliders[collider.Slot] = last;
        s_colliders.RemoveAt(s_colliders.Count - 1);
        s_boxes.Empty(last.Slot);
        last.Slot = collider.Slot;
        collider.Slot = -1;
        if (!ReferenceEquals(last, collider))
        {
            Refresh(last);
        }
    }

    /// <summary>Marks a collider as moved or changed, to be updated before the next query.</summary>
    internal static void Refresh(Collider collider)
    {
        if (!collider.IsStale)
        {
            collider.IsStale = true;
            s_stale.Add(collider);
        }
    }

    private static void TakePlaces()
    {
        foreach (Collider collider in s_stale)
        {
            // A collider that was disabled and enabled again is in this list twice.
            if (collider.Slot >= 0 && collider.IsStale)
            {
                s_boxes.Set(collider.Slot, collider.TakePlace());
            }
            collider.IsStale = false;
        }
        s_stale.Clear();
    }

    private static bool IsOn(Collider collider, int layers) => (layers & (1 << collider.SceneObject.Layer)) != 0;

    private static int Insert(Span<RayHit> hits, int count, RayHit hit)
    {
        int at = count < hits.Length ? count++ : count - 1;
        for (; at > 0 && hits[at - 1].Distance > hit.Distance; at--)
        {
            hits[at] = hits[at - 1];
        }
        hits[at] = hit;
        return count;
    }
}
