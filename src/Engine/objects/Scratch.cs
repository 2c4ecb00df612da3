namespace Velmora.Engine;

/// <summary>A list for the time of one call, taken from a pool so that a warm call allocates nothing. Nested calls get their own.</summary>
internal readonly struct Scratch<T> : IDisposable
{
    [ThreadStatic]
    private static Stack<List<T>>? t_idle;

    private Scratch(List<T> items) => Items = items;

    public List<T> Items { get; }

    public static Scratch<T> Take() => new((t_idle ??= new()).TryPop(out List<T>? list) ? list : []);

    public void Dispose()
    {
        Items.Clear();
        t_idle!.Push(Items);
    }
}
