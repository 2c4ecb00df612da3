namespace Velmora.Engine;

/// <summary>A thing in an <see cref="EntityWorld"/>: a number under which its parts are kept. Once it is destroyed the number may serve another one.</summary>
public readonly record struct Entity(int Index, int Version);

/// <summary>All parts of one kind, each at the number of its entity.</summary>
public sealed class Column<T> : Column
{
    private T[] _values = [];

    /// <summary>The entity's part, to be read and written in place. Hold it no longer than until the next entity is made.</summary>
    public ref T this[Entity entity] => ref _values[entity.Index];

    internal override void Resize(int size) => Array.Resize(ref _values, size);

    internal override void Copy(int from, int to) => _values[to] = _values[from];

    internal override void Clear(int index) => _values[index] = default!;
}

public abstract class Column
{
    /// <summary>The bit by which entities say that they have this kind of part.</summary>
    internal ulong Bit { get; init; }

    internal abstract void Resize(int size);

    internal abstract void Copy(int from, int to);

    internal abstract void Clear(int index);
}
