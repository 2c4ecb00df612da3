using System.Numerics;

namespace Graphs;

/// <summary>A point of a graph. Two at the same place are equal, which edges and triangles do not rely on: they compare the objects.</summary>
public class Vertex(Vector3 position) : IEquatable<Vertex>
{
    public Vertex() : this(Vector3.Zero)
    {
    }

    public Vector3 Position { get; } = position;

    public override bool Equals(object? obj) => Equals(obj as Vertex);

    public virtual bool Equals(Vertex? other) => other is not null && Maths.Same(Position, other.Position);

    public override int GetHashCode() => Bits(Position.X) ^ (Bits(Position.Y) << 2) ^ (Bits(Position.Z) >> 2);

    // Zero has two signs, which are equal.
    private static int Bits(float value) => value == 0f ? 0 : BitConverter.SingleToInt32Bits(value);
}

/// <summary>A point that stands for something, such as a room.</summary>
public class Vertex<T>(Vector3 position, T item) : Vertex(position)
{
    public Vertex(T item) : this(Vector3.Zero, item)
    {
    }

    public T Item { get; } = item;
}
