namespace Graphs;

/// <summary>
/// Some vertices that are joined, each with each: an edge, a triangle, a tetrahedron. Two of one kind are equal when they have
/// the same vertex objects, in whatever order.
/// </summary>
public abstract class Simplex(params Vertex[] corners) : IEquatable<Simplex>
{
    private protected Vertex[] Corners { get; } = corners;

    public static bool operator ==(Simplex? left, Simplex? right) => Equals(left, right);

    public static bool operator !=(Simplex? left, Simplex? right) => !(left == right);

    public override bool Equals(object? obj) => Equals(obj as Simplex);

    public virtual bool Equals(Simplex? other) => other is not null && other.GetType() == GetType() && IsWithin(other) && other.IsWithin(this);

    public override int GetHashCode()
    {
        int hash = 0;
        foreach (Vertex corner in Corners)
        {
            hash ^= corner.GetHashCode();
        }
        return hash;
    }

    private bool IsWithin(Simplex other) => Array.TrueForAll(Corners, corner => Array.Exists(other.Corners, own => ReferenceEquals(own, corner)));
}
